using System.Numerics;

namespace GameLogic.Screens;

/// <summary>The name of something that lies on the ground. It fades with the distance.</summary>
public class EquipNameHead : BaseNameHead
{
    /// <summary>Longer names take two lines, or those of things side by side would touch each other.</summary>
    private const float MOST_WIDTH = 170f;

    /// <summary>From how near the hero is to how opaque the name is: it fades in quickly and then stays.</summary>
    private static readonly Curve s_animationCurve = new(
        new CurveKey(0f, 0f, 0f, 4.389429f) { InWeighted = true, InWeight = 0f, OutWeighted = true, OutWeight = 0.07825998f },
        new CurveKey(0.25f, 1f, 3.987945f, 0.07375f) { InWeighted = true, InWeight = 0.333333f, OutWeighted = true, OutWeight = 0.04845995f },
        new CurveKey(1f, 1f, 0.00997f, 1f) { InWeighted = true, InWeight = 0f, OutWeighted = true, OutWeight = 0f });

    /// <summary>Gets the opacity, but is set to how near the hero is, from 0 to 1.</summary>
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

    /// <summary>Changes the colour and keeps the opacity.</summary>
    public void SetColor(Color color)
    {
        if (m_objectWarp != null)
        {
            m_objectWarp.textMesh.Color = color.WithAlpha(alpha);
        }
    }

    public virtual void Load(string content, Vector3 worldPos)
    {
        Load("EquipHead", content, worldPos);
        if (m_objectWarp != null && m_objectWarp.textMesh.PreferredWidth > MOST_WIDTH)
        {
            m_objectWarp.textMesh.Content = Fold(content);
        }
    }

    /// <summary>Breaks the name near its middle, behind a word or behind the Chinese particle that ends a quality.</summary>
    private static string Fold(string name)
    {
        int found = -1;
        for (int i = 1; i < name.Length - 1; i++)
        {
            if (name[i] is ' ' or '的' && (found < 0 || Math.Abs(2 * i - name.Length) < Math.Abs(2 * found - name.Length)))
            {
                found = i;
            }
        }
        return found < 0 ? name : $"{name[..(found + 1)].TrimEnd()}\n{name[(found + 1)..]}";
    }
}
