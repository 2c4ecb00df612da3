namespace GameLogic.Client;

/// <summary>
/// How the levels of a region look. Its object holds their light, their haze and what lies around the floor, and is active while one
/// of them is played. <see cref="LevelLooks"/> chooses.
/// </summary>
public class LevelLook : Component
{
    /// <summary>The look of the present level.</summary>
    public static LevelLook? Current { get; private set; }

    /// <summary>The kind of the boss at the end of the region.</summary>
    public string boss { get; set; } = "";

    /// <summary>Levels that look like this, wherever they lead.</summary>
    public int[] levels { get; set; } = [];

    /// <summary>What the floor is made of. Squares that are not named here keep their template's look.</summary>
    public List<Paving> pavings { get; set; } = [];

    /// <param name="bossId">A row of the table of monsters, like "Cobra_1".</param>
    public bool IsRegionOf(string bossId) => bossId.StartsWith(boss + "_", StringComparison.Ordinal);

    protected override void OnEnable() => Current = this;

    protected override void OnDisable()
    {
        if (Current == this)
        {
            Current = null;
        }
    }
}

/// <summary>What a <see cref="PavingRenderer"/> shows.</summary>
[Serializable]
public class Paving
{
    /// <summary>The name of the squares' template.</summary>
    public string tile { get; set; } = "";

    public Mesh[] meshes { get; set; } = [];

    public Material? material { get; set; }
}
