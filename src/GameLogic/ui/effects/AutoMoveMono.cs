using System.Numerics;

namespace GameLogic.UI.Effects;

/// <summary>Slides an object from one place to another, once or again and again, with a rest at each end.</summary>
public class AutoMoveMono : Component
{
    public enum ContinueTime
    {
        LOOP,
        ONCE,
    }

    public float startWait;
    public float endWait;
    public float moveTime;

    /// <summary>Seconds from one beginning to the next.</summary>
    public float roundT = 0.6f;

    public Vector3 endPos;
    public Vector3 startPos;
    public Vector3 offsetPos;
    public ContinueTime mContinue;

    private float count;
    private bool bUpdate = true;

    /// <summary>Lets an object slide. Without a way, a time or with a negative rest nothing happens.</summary>
    public static void StartMoveAnimation(SceneObject? obj, Vector3 start, Vector3 end, float moveT, int @continue, float startWT, float endWT)
    {
        if (obj == null || start == end || MathF.Abs(moveT) < 0.001f || startWT < -0.0001f || endWT < -0.0001f)
        {
            return;
        }
        AutoMoveMono slide = obj.GetOrAddComponent<AutoMoveMono>();
        (slide.startWait, slide.moveTime, slide.endWait, slide.roundT) = (startWT, moveT, endWT, moveT + startWT + endWT);
        (slide.startPos, slide.endPos, slide.offsetPos) = (start, end, end - start);
        (slide.mContinue, slide.count, slide.bUpdate) = ((ContinueTime)@continue, 0f, true);
    }

    public static void StopMoveAnimation(SceneObject? obj)
    {
        AutoMoveMono? slide = obj == null ? null : obj.GetComponent<AutoMoveMono>();
        if (slide != null)
        {
            slide.StopAni();
        }
    }

    public void StopAni() => bUpdate = false;

    protected override void Update()
    {
        if (!bUpdate)
        {
            return;
        }
        float phase = count % roundT - startWait;
        float way = phase <= 0f ? 0f : phase < moveTime ? phase / moveTime : 1f;
        Transform.LocalPosition = startPos + offsetPos * way;
        count += Time.Delta;
        bUpdate = mContinue == ContinueTime.LOOP || count < roundT;
    }
}
