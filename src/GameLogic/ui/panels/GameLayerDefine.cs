namespace GameLogic.UI;

/// <summary>The layers on which the interface is seen and hidden.</summary>
public static class GameLayerDefine
{
    public const string LAYER_NAME_DEFAULT = "Default";
    public const string LAYER_NAME_UI = "UI";
    public const string LAYER_NAME_HIDEUI = "HideUI";

    public static readonly int LAYER_DEFAULT = Layers.Number(LAYER_NAME_DEFAULT);
    public static readonly int LAYER_TRANSPARENTFX = Layers.Number("TransparentFX");
    public static readonly int LAYER_IGNORERAYCAST = Layers.Number("Ignore Raycast");
    public static readonly int LAYER_UI = Layers.Number(LAYER_NAME_UI);
    public static readonly int LAYER_HIDEUI = Layers.Number(LAYER_NAME_HIDEUI);
}
