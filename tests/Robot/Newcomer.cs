using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Lua;
using Velmora.BasicLib.Store;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>
/// Somebody who plays for the first time and goes only where the game leads him: he reads what is said, touches what the hand
/// points at, casts what is ready, and after a fall does what he is advised to. Keeps a picture of everything that is new to
/// him, and writes into the log when it came.
/// </summary>
internal static class Newcomer
{
    /// <summary>Goes on until he stands in the town and nobody speaks to him.</summary>
    public const string Home = "home";

    /// <summary>Goes on until he sees a boss.</summary>
    private const string Boss = "boss";

    /// <summary>Goes on until he has passed the last level, which leads to itself.</summary>
    private const string End = "end";

    private const string Death = "DeadPanel";

    /// <summary>Between seeing and touching.</summary>
    private const float Reaction = 0.7f;

    private const float SecondsBetweenLooks = 0.1f;
    private const float Patience = 15f;
    private const float LettersPerSecond = 18f;
    private const float SecondsBetweenSkills = 2.5f;

    private static readonly HashSet<string> s_known = [];

    /// <param name="goal">The number of a level, <see cref="Home"/>, <see cref="Boss"/> or <see cref="End"/>.</param>
    /// <param name="skips">Whether he hears nobody out and skips what he is shown, wherever the game lets him.</param>
    public static async Task Follow(string goal, float seconds, bool skips)
    {
        float end = Time.Now + seconds, since = Time.Now, nextSkill = 0f;
        Sign? last = null;
        string advice = "";
        int lastLevel = 0;
        bool isAtEnd = false;
        API.GameEvent.Add(GameEventId.ENTER_NEXT_LEVEL, OnPass);
        while (true)
        {
            lastLevel = Sight.Level ?? lastLevel;
            Sign? sign = Look(skips, isBusy: advice.Length > 0);
            if (sign != last)
            {
                (last, since) = (sign, Time.Now);
            }
            bool isRead = Time.Now - since > Reaction + (skips ? 0f : (sign?.Text.Length ?? 0) / LettersPerSecond);
            if (isRead && sign is null && (isAtEnd || IsThere(goal)))
            {
                API.GameEvent.Remove(GameEventId.ENTER_NEXT_LEVEL, OnPass);
                return;
            }
            if (Time.Now > end)
            {
                throw new Fault(sign is null ? "nobody leads him there" : $"he is still at '{sign.Text}'");
            }
            if (isRead && sign is not null)
            {
                await Meet(sign.Panel, sign.Text);
                if (sign.Panel == Death)
                {
                    advice = skips ? "" : Sight.TextOf(Death, "Root/Advice") ?? "";
                    Note($"Fall in {GeneratorSingle2D.Ins.gateLevel}: {advice}");
                }
                Hands.Tap(sign.Place);
                since = Time.Now;
            }
            else if (sign is null && Sight.Level is not null && advice.Length > 0)
            {
                await Heed(advice);
                advice = "";
            }
            else if (sign is null && Sight.Level is { } level)
            {
                await LookAround(level);
                if (Time.Now > nextSkill && FindSkill() is { } skill)
                {
                    Hands.Tap(skill);
                    nextSkill = Time.Now + SecondsBetweenSkills;
                }
            }
            await Player.Idle(SecondsBetweenLooks);
        }

        void OnPass(VarStore varStore) => isAtEnd = goal == End && GeneratorSingle2D.Ins.gateLevel == lastLevel;
    }

    private static string? BossName => Sight.TextOf("FightPanel", "Root/Top/BOSS/bossHP/name");

    private static bool IsThere(string goal) => goal == Boss ? BossName is { Length: > 0 } : goal == Home
        ? API.Scene.CurSceneType == SceneType.MainScene && Sight.IsSeen("MainPanel") && !Sight.IsSeen("LoadingPanel")
        : Sight.Level?.ToString() == goal;

    /// <summary>What wants to be read or touched now; null when there is nothing, or it still moves.</summary>
    /// <param name="isBusy">Whether he has something else to do than to open gifts.</param>
    private static Sign? Look(bool skips, bool isBusy) =>
        Speaker("GuidePanel", "Dialogue/Person", "Dialogue/btn", skips)
        ?? Pointer(skips)
        ?? Speaker("DialoguePanel", "Root/Person", "Root/btn", skips)
        ?? Button(Death, "Root/CButton")
        ?? Button("GiftTipPanel", "Root/BtnSure")
        ?? (skips || isBusy ? null : Button("FightPanel", "Root/Right/btnGift"));

    private static Sign? Speaker(string panel, string person, string way, bool skips) =>
        Sight.TextOf(panel, $"{person}/content") is not { Length: > 0 } text ? null
        : skips && Sight.TryMiddle(panel, way) is { } over ? new Sign(panel, text, over)
        : new Sign(panel, text, Hands.MiddleOf(Sight.Control(panel, $"{person}/content")));

    private static Sign? Pointer(bool skips)
    {
        if (Sight.TextOf("GuidePanel", "tipObj/tipTxt") is not { Length: > 0 } text)
        {
            return null;
        }
        SceneObject hand = Sight.Control("GuidePanel", "hand");
        return new Sign("GuidePanel", text, skips && Sight.TryMiddle("GuidePanel", "Dialogue/btn") is { } over ? over : Hands.MiddleOf(hand));
    }

    private static Sign? Button(string panel, string path) => Sight.TryMiddle(panel, path) is { } place ? new Sign(panel, Sight.TextOf(panel, path) ?? "", place) : null;

    /// <summary>Does what he was told when he had fallen.</summary>
    private static async Task Heed(string advice)
    {
        if (advice == API.Text.GetUIString("DeadPanel_Equip"))
        {
            await Wardrobe.Dress(Patience);
        }
        else if (advice == API.Text.GetUIString("DeadPanel_Full"))
        {
            await Wardrobe.Sell(Patience);
        }
        else if (advice == API.Text.GetUIString("DeadPanel_Skill"))
        {
            await Wardrobe.FillSlots(Patience);
        }
        else if (advice == API.Text.GetUIString("DeadPanel_Shop"))
        {
            await Shopping.Go(Patience);
        }
    }

    private static async Task LookAround(int level)
    {
        if (Time.Real - GeneratorSingle2D.Ins.startTime > 2)
        {
            await Meet("Level", level.ToString());
        }
        // Before the first wound he is still far away, or in the ground.
        if (BossName is { Length: > 0 } boss && Sight.TextOf("FightPanel", "Root/Top/BOSS/bossHP/progressTxt") != "100%")
        {
            await Meet("Boss", boss);
        }
    }

    /// <summary>The button of a skill that is free, when he has the mana for it and somebody to cast it at.</summary>
    private static Vector2? FindSkill()
    {
        DynamicUnit? hero = UnitManager.Ins.player;
        if (hero == null || !SceneObject.FindComponents<Monster>().Exists(IsNear))
        {
            return null;
        }
        for (int slot = 0; slot < 4; slot++)
        {
            if (slot < hero.skillGroup.count && hero.skillGroup.GetSkillByIndex(slot) is { skillId.Length: > 0, active: false } skill && skill.skillProp.needMP <= hero.unitProp.mpValue)
            {
                return Sight.TryMiddle("FightPanel", $"Root/SkillLayout/SkillBox_{slot + 1}");
            }
        }
        return null;

        bool IsNear(Monster monster) => monster is { unitId.Length: > 0, isDead: false }
            && Vector3.Distance(monster.Transform.Position, hero.Transform.Position) < hero.unitProp.attackRangeValue;
    }

    private static async Task Meet(string kind, string text)
    {
        if (s_known.Add(kind + text))
        {
            Note($"{kind}: {text}");
            await Player.Shoot($"{s_known.Count:00}-{kind}");
        }
    }

    private static void Note(string what) => Log.Info($"{TimeSpan.FromSeconds(Time.Now):h\\:mm\\:ss} {what.ReplaceLineEndings(" ")}");

    /// <summary>Something that tells the player what to do, and where to touch for it.</summary>
    private sealed record Sign(string Panel, string Text, Vector2 Place);
}
