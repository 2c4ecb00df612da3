using System.Numerics;

namespace Velmora.GameLogic.Tests;

/// <summary>The hero and his skills in a real fight of the game's own tables, with skills of a test's own besides.</summary>
internal sealed class CastGame : IDisposable
{
    /// <param name="skills">Each "name|segments|hit times", in the notation of the table.</param>
    public CastGame(params string[] skills)
    {
        Host = new HeadlessHost();
        Log = new LibraryLog();
        if (skills.Length > 0)
        {
            Give("Skill", skills.Select(static skill => skill.Split('|', 3)).Select(static cells => $"0,{cells[0]},4,1,\"{cells[1].Replace('/', '|')}\",14,50,0,{cells[2]},HitFire,1;0;0;0;0,0.1;0.1;0.1,0,,0,"));
            Give("SkillItem", skills.Select(static skill => $"0,SItem_{skill.Split('|')[0]},1,{skill.Split('|')[0]},,0,"));
        }
        Fight = new Fight();
        // Who misses whom is the same in every run.
        Chance.Seed(1);
        Step();
        Log.Take();
    }

    public HeadlessHost Host { get; }

    public LibraryLog Log { get; }

    public Fight Fight { get; }

    public Player Hero => Fight.Hero;

    /// <summary>How many effects are in the world.</summary>
    public static int Effects => SceneObject.FindComponents<EffectWarp>().Count(static effect => !effect.inPool);

    /// <summary>What casts take from pools of their own.</summary>
    public static int Taken => ObjectPoolEx<FragmentGroup>.CountActive + ObjectPoolEx<GlobalParams>.CountActive
        + ObjectPoolEx<ShootLine>.CountActive + ObjectPoolEx<ShootSpline>.CountActive + ObjectPoolEx<ShootTrack>.CountActive;

    public void Step() => Host.Step();

    /// <summary>A monster that stands there, with more health than anything takes away.</summary>
    public static Monster Monster(float x, float z)
    {
        Monster monster = Fight.AddMonster("Jackal_3", new Vector3(x, 0f, z), 30);
        return monster;
    }

    /// <summary>What the unit has lost since it came.</summary>
    public static int Lost(DynamicUnit unit) => unit.unitProp.maxHpValue - unit.unitProp.hpValue;

    /// <summary>Warnings and errors since the last call.</summary>
    public string[] TakeWarnings() => [.. Log.Take().Where(static line => !line.StartsWith("Info", StringComparison.Ordinal))];

    public void Dispose() => Host.Dispose();

    /// <summary>Adds rows to a table of the game.</summary>
    private static void Give(string table, IEnumerable<string> rows) =>
        TableGame.Give(table, $"{Resources.Load<TextAsset>("Config/Xml/" + table)!.Text.TrimEnd()}\n{string.Join('\n', rows)}");
}
