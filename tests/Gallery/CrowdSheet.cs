using System.Numerics;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Server;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>
/// Each skill of the hero in the middle of a crowd, a tenth of a second from picture to picture. Every other monster falls to it.
/// Then the fullest fight, with all of them at once.
/// </summary>
internal sealed class CrowdSheet : Sheet
{
    private const int Monsters = 48, Pictures = 24;
    private const float Interval = 0.1f;

    private readonly string _item;

    public CrowdSheet() : this("")
    {
    }

    private CrowdSheet(string item) => _item = item;

    public override IEnumerable<(string Name, Sheet Page)> Pages
    {
        get
        {
            using HeadlessHost host = new();
            return [.. Resources.Load<TextAsset>("Config/Xml/SkillItem")!.Text.Split('\n').Skip(1).Select(static line => line.Split(','))
                .Where(static row => row.Length > 2 && row[2] == "1").Select(static row => ($"crowds/{row[3].Replace("Skill_", "")}", (Sheet)new CrowdSheet(row[1])))
                .Append(("crowds/All", new CrowdSheet("")))];
        }
    }

    protected override int Columns => 8;

    protected override int Height => 800;

    protected override void Draw()
    {
        Game.BeginFight();
        Run(0.3f);
        if (_item.Length == 0)
        {
            Battle.Open();
            Run(1f);
            ShootSeries(null);
            return;
        }
        Fight fight = Battle.Enter();
        UsedSkill skill = fight.Give(_item, 0);
        for (int i = 0; i < Monsters; i++)
        {
            (Monster monster, _) = Battle.Add(i, Monsters);
            Fight.Server(monster).hpValue = i % 2 == 0 ? 1 : 100000;
        }
        // By then the crowd has come close.
        Run(1.2f);
        Fight.Cast(fight.Hero, skill, skill.skillInfo!.targetType == (int)SkillTargetType.Target ? Nearest(fight.Hero) : fight.Hero);
        ShootSeries(Fight.Server(fight.Hero));
    }

    private void ShootSeries(ServerProp? hero)
    {
        for (int i = 0; i < Pictures; i++)
        {
            if (hero is not null)
            {
                hero.hpValue = hero.maxHpValue;
            }
            Run(Interval - Time.FixedDelta);
            Shoot();
        }
    }

    private static DynamicUnit Nearest(Player hero) => SceneObject.FindComponents<Monster>().Where(static monster => !monster.isDead)
        .MinBy(monster => Vector3.Distance(monster.Transform.Position, hero.Transform.Position))!;
}
