namespace GameLogic.Client;

/// <summary>One of several looks of a floor, and how often it comes.</summary>
[Serializable]
public class FloorPrefab
{
    public float rate { get; set; }

    public string name { get; set; } = "";

    public SceneObject? template { get; set; }
}
