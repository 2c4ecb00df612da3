using System.Numerics;

namespace Velmora.GameLogic.Tests;

/// <summary>A fight in which units act by their trees, on a floor of 40 by 40 units around the middle of the world.</summary>
internal sealed class MindGame : IDisposable
{
    public MindGame()
    {
        Host = new HeadlessHost();
        Log = new LibraryLog();
        Fight = new Fight(3);
        UnitManager.Ins.UnPause();
        LayFloor(new Vector3(40f, 0f, 40f));
        UnitManager.Ins.SetPosition(Vector3.Zero);
        UnitManager.Ins.ShowPlayer(0f, null);
        Host.Step();
        Log.Take();
    }

    public HeadlessHost Host { get; }

    public LibraryLog Log { get; }

    public Fight Fight { get; }

    public Player Hero => Fight.Hero;

    public static List<Monster> Monsters => [.. SceneObject.FindComponents<Monster>().Where(static monster => monster.unitId.Length > 0)];

    /// <summary>Replaces the floor by squares of this size.</summary>
    public static void LayFloor(Vector3 size, params Vector3[] centers)
    {
        foreach (SceneObject old in SceneObject.FindComponents<BoxCollider>().Where(static box => box.SceneObject.Layer == Layers.Tile).Select(static box => box.SceneObject))
        {
            old.SetActive(false);
        }
        foreach (Vector3 center in centers.DefaultIfEmpty())
        {
            SceneObject square = new("floor") { Layer = Layers.Tile };
            square.AddComponent<BoxCollider>().Size = size;
            square.Transform.Position = center;
        }
        new SceneObject("surface").AddComponent<NavigationSurface>().Build();
    }

    /// <summary>A monster that has begun to act by its own tree, or by the tasks given.</summary>
    public Monster Add(string enemyId, float z, string? tasks = null)
    {
        Monster monster = Fight.AddMonster(enemyId, new Vector3(0f, 0f, z), 3);
        Host.Run(0.6f);
        if (tasks is not null)
        {
            Act(monster, tasks);
        }
        return monster;
    }

    /// <summary>Lets a unit act by these tasks, which may share the variables $Unit, $Store, $Place and $Flag.</summary>
    public static BehaviorTree Act(DynamicUnit unit, string tasks)
    {
        BehaviorTree tree = unit.behaviorTree!;
        tree.Enabled = true;
        tree.Asset = TreeAsset.Read("test", $"""
            <Tree>
              <Variables><SharedUnit name="Unit"/><SharedVarStore name="Store"/><SharedVector3 name="Place"/><SharedBool name="Flag"/></Variables>
              {tasks}
            </Tree>
            """);
        tree.Run();
        return tree;
    }

    /// <summary>Sends what the server says about a hit.</summary>
    public void Tell(NetEventId answer, VarStore store)
    {
        API.NetEvent.SendAsync(answer, store);
        Fight.Exchange();
    }

    public string[] TakeWarnings() => [.. Log.Take().Where(static line => !line.StartsWith("Info", StringComparison.Ordinal))];

    public void Dispose() => Host.Dispose();
}
