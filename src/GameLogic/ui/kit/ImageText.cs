namespace GameLogic.UI.Kit;

/// <summary>A text with links and with pictures between its letters, written as <c>&lt;sprite=Atlas/Name&gt;</c>.</summary>
public class ImageText : CTextMesh;
