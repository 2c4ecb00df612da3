using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Screens;
using GameLogic.Server;
using Velmora.BasicLib.Store;
using Velmora.Engine;
using Language = Launch.Language.LanguageType;

namespace Velmora.Gallery;

/// <summary>What stands over heads: a fight in which everybody is hit, and each kind of text alone.</summary>
internal sealed class HeadsSheet : Sheet
{
    private const int Monsters = 60;

    private readonly Language _language;

    public HeadsSheet()
    {
    }

    private HeadsSheet(Language language) => _language = language;

    public override IEnumerable<(string Name, Sheet Page)> Pages => [("Heads", new HeadsSheet(Language.English)), ("HeadsChina", new HeadsSheet(Language.China))];

    protected override void Draw()
    {
        Game.Begin(_language);
        API.Camera.uICamera!.Background = null;
        Theatre.Build(55, figures: 0);
        Fight fight = new();
        HUDManager.Ins.Reset();
        Camera.Main!.Transform.SetPlace(new Vector3(0f, 14.5f, -12.6f), Maths.Euler(47f, 0f, 0f));
        ShowKinds(fight);
        ShowLoot(fight);
        ShowCrowd(fight);
        ShowTown(fight.Hero);
    }

    private void ShowKinds(Fight fight)
    {
        DynamicUnit[] units = [.. Enumerable.Range(0, 6).Select(static i => Fight.AddMonster(i % 2 == 0 ? "Jackal_1" : "Beetle_1", new Vector3(i % 2 * 4 - 2, 0f, i / 2 * 3 + 2)))];
        Run(1f);
        fight.Hero.OnPropReduceHpHandler((int)AtkType.None, true, 128, 900);
        units[0].OnPropReduceHpHandler((int)AtkType.None, false, 96, 900);
        units[1].OnPropReduceHpHandler((int)AtkType.None, true, 1284, 900);
        units[2].OnPropReduceHpHandler((int)AtkType.Crit, true, 3910, 900);
        units[3].OnPropRestoreHpHandler(350, 900);
        units[4].OnPropReduceHpHandler((int)AtkType.Miss, true, 0, 900);
        units[5].ShowText<UnitBuffText>(API.Text.GetUIString("EffTips_Mark_Burn"));
        Shoot();
        for (int i = 0; i < 2; i++)
        {
            Run(0.15f);
            Shoot();
        }
        Run(1f);
        fight.Hero.HitBack();
        fight.Hero.OnPropRestoreHpHandler(75, 900);
        Run(0.2f);
        Shoot();
        foreach (DynamicUnit unit in units)
        {
            UnitManager.Ins.DestroyMonster(unit.GetComponent<MonsterWarp>()!);
        }
    }

    private void ShowLoot(Fight fight)
    {
        (string Id, ItemType Type)[] items =
        [
            ("EWM023001U", ItemType.Equip), ("ECM023001U", ItemType.Equip), ("EHM021001M", ItemType.Equip),
            ("SItem_ScarabSwarm", ItemType.MainSkill), ("EGM022001R", ItemType.Equip), ("EWM021001N", ItemType.Equip),
        ];
        DropItemManager.Ins.Register();
        VarStore answer = VarStore.CreateVarStore().AddVector3(Vector3.UnitZ).AddBool(true).AddBool(true).AddInt(items.Length);
        for (int i = 0; i < items.Length; i++)
        {
            answer.AddInt64(i).AddString(items[i].Id).AddInt((int)items[i].Type).AddVector3(Vector3.UnitZ).AddVector3(new Vector3((i % 3 - 1) * 1.9f, 0f, 2f + i / 3 * 2.5f));
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, answer);
        Run(0.7f);
        Shoot();
        Run(1.5f);
        Shoot();
        fight.Hero.Transform.Position = new Vector3(0f, 0f, -4f);
        Run(0.3f);
        Shoot();
        fight.Hero.Transform.Position = default;
        DropItemManager.Ins.Clear();
    }

    /// <summary>Who and what has a name, and whom one can talk to.</summary>
    private void ShowTown(Player hero)
    {
        HUDManager.Ins.Clear();
        UnitManager.Ins.Clear(false);
        EngineObject.KeepAcrossScenes(hero.SceneObject);
        Scene.LoadAsync("Resources/Scenes/MainCity");
        Run(0.5f);
        API.Camera.Reset();
        CameraController.Ins.SetTarget(hero.Transform);
        HUDManager.Ins.Reset();
        UnitNameManager.Ins.Start();
        foreach (Vector3 place in (ReadOnlySpan<Vector3>)[new(0f, 0f, 0f), new(-2.2f, 0f, 3.6f), new(-11.4f, 0f, 2.7f), new(13f, 0f, 3f), new(-9.3f, 0f, 11.5f), new(9f, 0f, 12f), new(0f, 0f, 30f)])
        {
            hero.Transform.Position = place;
            Run(1f);
            Shoot();
        }
    }

    /// <summary>Each of the monsters is hit every 0.2 s.</summary>
    private void ShowCrowd(Fight fight)
    {
        string[] kinds = ["Jackal_1", "Beetle_1", "Scorpion_1", "Imp_1"];
        Random random = new(5);
        DynamicUnit[] units = [.. Enumerable.Range(0, Monsters).Select(i =>
        {
            (float sin, float cos) = MathF.SinCos(i * 2.4f);
            return Fight.AddMonster(kinds[i % kinds.Length], new Vector3(sin, 0f, cos) * (1.6f + MathF.Sqrt(i) * 0.95f));
        })];
        Run(1f);
        for (int frame = 0; frame < 100; frame++)
        {
            for (int i = frame % 12; i < Monsters; i += 12)
            {
                units[i].OnPropReduceHpHandler((int)(random.Next(8) == 0 ? AtkType.Crit : AtkType.None), random.Next(3) > 0, random.Next(20, 2500), 900);
            }
            if (frame % 20 == 5)
            {
                fight.Hero.OnPropReduceHpHandler((int)AtkType.None, true, random.Next(20, 200), 900);
            }
            if (frame % 45 == 30)
            {
                fight.Hero.OnPropRestoreHpHandler(60, 900);
            }
            if (frame % 25 == 24)
            {
                Shoot();
            }
            Run(Time.FixedDelta);
        }
    }
}
