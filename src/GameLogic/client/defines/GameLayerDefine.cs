namespace GameLogic.Client;

/// <summary>The layers of things in the world.</summary>
public static class GameLayerDefine
{
    public static readonly int LAYER_TRANSPARENTFX = Layers.Number("TransparentFX");
    public static readonly int LAYER_IGNORERAYCAST = Layers.Number("Ignore Raycast");
    public static readonly int LAYER_WATER = Layers.Number("Water");
    public static readonly int LAYER_PLAYER = Layers.Number("Player");
    public static readonly int LAYER_MONSTER = Layers.Number("Monster");
    public static readonly int LAYER_PARTNER = Layers.Number("Partner");
    public static readonly int LAYER_TILE = Layers.Number("Tile");
    public static readonly int LAYER_POSTPROCESSING = Layers.Number("Postprocessing");
    public static readonly int LAYER_EFFECT = Layers.Number("Effect");
    public static readonly int LAYER_NPC = Layers.Number("NPC");
    public static readonly int LAYER_BUILDING = Layers.Number("Building");
    public static readonly int LAYER_HIDE = Layers.Number("Hide");
}
