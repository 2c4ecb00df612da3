using System.Numerics;

namespace GameLogic.Screens;

/// <summary>The name of somebody or something in the town.</summary>
public class NameHead : EquipNameHead
{
    /// <summary>So much of the canvas belongs to the bars at its upper edge, behind which nobody could read it.</summary>
    private const float BARS_HEIGHT = 200f;

    public override void Load(string content, Vector3 worldPos) => Load("NameHead", content, worldPos);

    public override void Update(ref Camera? camera, ref Canvas canvas)
    {
        base.Update(ref camera, ref canvas);
        UGUIUtility.SetActive(m_objectWarp, postion2D.Y < ((RectTransform)canvas.Transform).Rect.YMax - BARS_HEIGHT);
    }
}
