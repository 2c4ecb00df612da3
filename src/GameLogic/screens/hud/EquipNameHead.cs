using System.Numerics;

namespace GameLogic.Screens;

/// <summary>The name of something that lies on the ground. It fades with the distance.</summary>
public class EquipNameHead : BaseNameHead
{
    /// <summary>Quickly there, and then there for good.</summary>
    private static readonly Curve s_animationCurve = new(
        new CurveKey(0f, 0f, 0f, 4.389429f) { InWeighted = true, InWeight = 0f, OutWeighted = true, OutWeight = 0.07825998f },
        new CurveKey(0.25f, 1f, 3.987945f, 0.07375f) { InWeighted = true, InWeight = 0.333333f, OutWeighted = true, OutWeight = 0.04845995f },
        new CurveKey(1f, 1f, 0.00997f, 1f) { InWeighted = true, InWeight = 0f, OutWeighted = true, OutWeight = 0f });

    /// <summary>Reads how much is seen; takes how near the hero is, from 0 to 1.</summary>
    public virtual float alpha
    {
        get => m_objectWarp == null ? 0f : m_objectWarp.textMesh.Color.A;
        set
        {
            if (m_objectWarp != null)
            {
                Text text = m_objectWarp.textMesh;
                text.Color = text.Color.WithAlpha(s_animationCurve.Evaluate(value));
            }
        }
    }

    /// <summary>Gives the letters a colour and leaves alone how much of them is seen.</summary>
    public void SetColor(Color color)
    {
        if (m_objectWarp != null)
        {
            m_objectWarp.textMesh.Color = color.WithAlpha(alpha);
        }
    }

    public virtual void Load(string content, Vector3 worldPos) => Load("EquipHead", content, worldPos);
}
