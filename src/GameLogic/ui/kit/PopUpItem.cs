using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>One movement of one element when its panel opens, closes, or both.</summary>
[Serializable]
public class PopUpItem
{
    /// <summary>The item's number, for whoever writes the template.</summary>
    public int index;
    public SceneObject? objOperationObject;
    public CViewPopUP.PopUpType eType;
    public Ease eEaseType;

    /// <summary>Seconds until the forward movement begins.</summary>
    public float fStartTime;
    public float fDurationTime;

    // Alpha or scale.
    public float fStartValue;
    public float fEndValue;
    public Vector3 vStartPos;
    public Vector3 vEndPos;

    /// <summary>Whether the item plays when the panel opens.</summary>
    public bool bStartPlay = true;

    /// <summary>Whether the item plays, forwards, when the panel closes, and never when it opens.</summary>
    public bool bHideAnimation;

    /// <summary>Whether the item plays backwards when the panel closes; for that <see cref="bEndPlay"/> must be on as well.</summary>
    public bool bHidePlayReverse;
    public bool bEndPlay = true;

    private Tween mTweener;

    /// <summary>Runs once, when the movement under way or the next one has ended.</summary>
    public Action? OnCallBack { get; set; }

    public bool mPlaying { get; private set; }

    /// <summary>Whether a movement has ever come to its end.</summary>
    public bool mEnd { get; private set; }

    /// <summary>Moves from the start value to the end value, from the beginning also when it is on its way.</summary>
    public void Play()
    {
        if (objOperationObject != null)
        {
            Move(fStartValue, fEndValue, vStartPos, vEndPos, fStartTime);
        }
    }

    /// <summary>Moves from the end value to the start value, unless something is on its way.</summary>
    public void Back()
    {
        if (objOperationObject != null && !mPlaying)
        {
            Move(fEndValue, fStartValue, vEndPos, vStartPos, delay: 0f);
        }
    }

    /// <summary>Takes back what an earlier movement has done.</summary>
    public void Rewind()
    {
        if (objOperationObject != null && (mPlaying || mEnd))
        {
            mTweener.Kill();
            mPlaying = false;
            Place(fStartValue, vStartPos);
        }
    }

    /// <summary>Jumps to the end of the movement.</summary>
    public void OnDestroy()
    {
        mTweener.Kill(complete: true);
        // The element may be destroyed already, but whoever waits for the end must still be called.
        if (mPlaying)
        {
            OnComplete();
        }
    }

    private CanvasGroup Group => objOperationObject!.GetOrAddComponent<CanvasGroup>();

    private void Move(float from, float to, Vector3 fromPlace, Vector3 toPlace, float delay)
    {
        mTweener.Kill();
        mPlaying = true;
        Place(from, fromPlace);
        Tween tween = eType switch
        {
            CViewPopUP.PopUpType.Fade => Group.AlphaTo(to, fDurationTime),
            CViewPopUP.PopUpType.Scale => objOperationObject!.Transform.ScaleTo(new Vector3(to), fDurationTime),
            _ => objOperationObject!.RectTransform.AnchorTo(toPlace, fDurationTime),
        };
        mTweener = tween.SetEase(eEaseType).SetDelay(delay).OnComplete(OnComplete);
    }

    private void Place(float value, Vector3 place)
    {
        switch (eType)
        {
            case CViewPopUP.PopUpType.Fade:
                Group.Alpha = value;
                break;
            case CViewPopUP.PopUpType.Scale:
                objOperationObject!.Transform.LocalScale = new Vector3(value);
                break;
            default:
                objOperationObject!.RectTransform.AnchoredPosition3D = place;
                break;
        }
    }

    private void OnComplete()
    {
        mPlaying = false;
        mEnd = true;
        Action? callback = OnCallBack;
        OnCallBack = null;
        callback?.Invoke();
    }
}
