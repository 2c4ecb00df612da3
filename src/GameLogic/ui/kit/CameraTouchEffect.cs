using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>Answers every touch of the picture with a small effect in front of everything else.</summary>
public class CameraTouchEffect : Component
{
    private const int MostAtOnce = 5;

    [NotCopied]
    private readonly List<CViewPopUP> m_effects = [];
    private int m_next;

    protected override void Update()
    {
        foreach (Touch touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began && CanvasSpace.ScreenToLocal(Transform, touch.Position, out Vector2 place))
            {
                Play(place);
            }
        }
    }

    private void Play(Vector2 place)
    {
        if (m_next == m_effects.Count)
        {
            SceneObject? template = AssetSystem.Ins.LoadAsset<SceneObject>(Launch.LocalDefine.TouchEffect, isResident: true);
            if (template == null)
            {
                Enabled = false;
                return;
            }
            m_effects.Add(SceneObject.Instantiate(template, Transform).GetComponent<CViewPopUP>()!);
        }
        m_effects[m_next].Transform.LocalPosition = new Vector3(place, 0f);
        m_effects[m_next].StartPlay(-1);
        m_next = (m_next + 1) % MostAtOnce;
    }
}
