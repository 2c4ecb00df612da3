using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Server;
using Velmora.Gallery;

namespace Velmora.Bench;

/// <summary>How a fight went.</summary>
/// <param name="Seconds">Until all were dead.</param>
/// <param name="Health">What the hero has lost, in percent of all that he has.</param>
/// <param name="Mana">What he has used.</param>
internal readonly record struct Outcome(double Seconds, double Health, double Mana);

/// <summary>One fight of a hero of a middle level, who wears what fits to it. Odd seeds give him a staff, even ones a sword.</summary>
internal sealed class Duel : IDisposable
{
    private const int Level = 21, Squares = 11;
    private const float Square = 6f;

    /// <summary>Seconds after which a fight counts as over.</summary>
    private const float Longest = 150f;

    /// <summary>Who runs chooses another place after so many seconds, and has a moment to stand before.</summary>
    private const float Leg = 2.2f, RunRadius = 9f;

    private static readonly string[] s_worn = ["EWM024001R", "EHM024001R", "EGM024001R", "ECM024001R", "ESM024001R", "ENM024001R"];

    private readonly HeadlessHost _host = new();
    private readonly Situation _situation;
    private readonly Fight _fight;

    /// <summary>What he has been given on the way, so that he never falls.</summary>
    private int _gifts;

    private int _usedMana;
    private int _leg = -1;

    public Duel(Situation situation, int seed, string skill, string assist)
    {
        _situation = situation;
        Chance.Seed(seed);
        for (int i = 0; i < Squares * Squares; i++)
        {
            Theatre.Place("tiles/Box", new Vector3(i % Squares - Squares / 2, 0f, i / Squares - Squares / 2) * Square);
        }
        new SceneObject("floor").AddComponent<NavigationSurface>().Build();
        _fight = new Fight(Level);
        Equip(seed);
        if (skill.Length > 0)
        {
            _fight.Give(skill, 0, assist.Length > 0 ? [assist] : []);
        }
        for (int i = 0; i < situation.Others.Length; i++)
        {
            _fight.Give(situation.Others[i], i + 1);
        }
    }

    private ServerProp Hero => Fight.Server(_fight.Hero);

    public Outcome Run()
    {
        UnitManager units = UnitManager.Ins;
        units.UnPause();
        units.SetOperator(_situation.IsRunning);
        _host.Run(0.2f);
        units.SetPosition(Vector3.Zero);
        units.SetDestination(Vector3.Zero);
        units.ShowPlayer(0f, null);
        units.SetBehavior(true);
        for (int i = 0; i < _situation.Partners; i++)
        {
            _fight.AddPartner("Partner_Fox", new Vector3(i * 4f - 2f, 0f, -1f));
        }
        Fight.Rest(_fight.Hero);
        if (_situation.Others.Length > 0)
        {
            Hero.ReduceMp(Hero.mpValue);
        }
        Hero.AddEventListener(ServerProp.PROP_REDUCE_MP, store =>
        {
            store.GetString();
            _usedMana += store.GetInt();
        });
        double start = Time.Real;
        for (int waves = 0; Time.Real < start + Longest;)
        {
            if (!units.HasMonster(0))
            {
                if (waves++ == _situation.Waves)
                {
                    break;
                }
                SendWave();
            }
            if (_situation.IsRunning)
            {
                RunOn(Time.Real - start);
            }
            _host.Step();
            KeepAlive();
        }
        return new Outcome(Time.Real - start, (_gifts + Hero.maxHpValue - Hero.hpValue) * 100.0 / Hero.maxHpValue, _usedMana);
    }

    public void Dispose() => _host.Dispose();

    private void Equip(int seed)
    {
        foreach (string piece in s_worn)
        {
            ServerEquipManager.Ins.Add(ServerItemManager.Ins.CreateEquip(piece)!);
        }
        ServerEquipManager.Ins.InitPlayer((ServerPlayerProp)Hero, ServerSkillManager.Ins.GetSkillLogic(_fight.Hero.unitId)!);
        _fight.GiveAttack(seed % 2 == 0 ? "SItemWeaponSword" : "SItemWeaponStaff");
    }

    private void SendWave()
    {
        Vector3 middle = _fight.Hero.Transform.Position with { Y = 0f };
        // Nobody appears beside the floor.
        middle = middle.Length() > Square * 2f ? middle / middle.Length() * Square * 2f : middle;
        foreach ((string kind, Vector3 place) in _situation.Places())
        {
            Monster monster = Fight.AddMonster(kind, middle + place, Level);
            if (_situation.Affix.Length > 0)
            {
                Fight.Server(monster).AddBuff(ServerBuffFactory.Ins.Get(_situation.Affix, monster.unitId)!);
            }
        }
    }

    /// <summary>Leads him around in a circle with short stops, and presses the button of his skill whenever somebody is near enough.</summary>
    private void RunOn(double time)
    {
        int leg = (int)(time / Leg);
        if (leg != _leg)
        {
            _leg = leg;
            (float sin, float cos) = MathF.SinCos(leg * 1.3f);
            _fight.Hero.GetComponent<RoleClickController>()!.ClickMap(new Vector3(sin, 0f, cos) * RunRadius);
        }
        if (_fight.Hero.skillGroup[0] is not { active: false, skillInfo: { } info } skill || skill.skillProp.needMP > Hero.mpValue)
        {
            return;
        }
        DynamicUnit? target = _fight.Hero;
        float nearest = float.MaxValue;
        if (info.targetType != (int)SkillTargetType.Target || UnitManager.Ins.GetNearstEnemyWithoutBeAttack(_fight.Hero, _fight.Hero.Transform, _fight.Hero.unitProp.attackRangeValue, out target, ref nearest))
        {
            SkillManager.Ins.ManualPlay(skill, info, _fight.Hero, target);
        }
    }

    private void KeepAlive()
    {
        int half = Hero.maxHpValue / 2;
        if (Hero.hpValue < half)
        {
            Hero.hpValue += half;
            _gifts += half;
        }
    }
}
