namespace GameLogic.UI;

// Opening and closing. A panel that is closing can still be seen, but counts as hidden for all others.
public abstract partial class BaseIPanel
{
    private Timer? m_hideTimer;

    /// <summary>Whether the opening or closing animation runs.</summary>
    public bool isTweenning { get; private set; }

    /// <summary>Whether the panel is shown and stays so.</summary>
    public bool isOpen => IsShow() && !isHiding;

    /// <summary>Whether the panel has an opening animation.</summary>
    public bool hasPopUpItem => m_cViewPopUP != null && m_cViewPopUP.popUpItems.Exists(static item => item is { bStartPlay: true, bHideAnimation: false });

    private bool isHiding => m_hideTimer is { runing: true };

    /// <summary>Shows the panel; false when it does so without an animation.</summary>
    public virtual bool ShowTween()
    {
        if (m_prefab == null)
        {
            return false;
        }
        StopHiding();
        SetActive(true);
        if (m_cViewPopUP == null)
        {
            m_cViewPopUP = m_prefab.GetComponent<CViewPopUP>();
        }
        if (m_cViewPopUP == null || m_cViewPopUP.popUpItems.Count == 0)
        {
            return false;
        }
        StartPopup(PopupCallBack);
        return true;
    }

    /// <summary>Hides the panel after its closing animation; false when it has none and stays.</summary>
    public virtual bool HideTween()
    {
        float seconds = EndPopupBack();
        if (seconds <= 0f)
        {
            return false;
        }
        StopHiding();
        m_hideTimer = Timer.Get();
        m_hideTimer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, OnHidePrefab);
        m_hideTimer.Init(seconds, 1);
        m_hideTimer.Start();
        // A closing panel swallows touches: a second tap must neither repeat the action nor hit what appears behind.
        SetDeaf(true);
        return true;
    }

    /// <summary>Plays one item of the panel's animation.</summary>
    public void PlayPopup(int index, Action? callback)
    {
        if (m_cViewPopUP != null)
        {
            m_cViewPopUP.Play(index, callback);
        }
    }

    /// <summary>Plays one item backwards; gives the seconds that it takes.</summary>
    public float PlayPopupBack(int index, Action? callback) => m_cViewPopUP != null ? m_cViewPopUP.Back(index, callback) : 0f;

    public bool isPopupEnd() => m_cViewPopUP == null || m_cViewPopUP.isEnd();

    protected void StartPopup(Action callback)
    {
        if (m_cViewPopUP != null)
        {
            isTweenning = true;
            m_cViewPopUP.StartPlay(-1, callback);
        }
    }

    /// <summary>Starts the closing animation; gives the seconds that it takes.</summary>
    protected float EndPopupBack()
    {
        if (m_cViewPopUP == null)
        {
            return 0f;
        }
        float seconds = m_cViewPopUP.EndBack(-1, OnClosingEnd);
        isTweenning = seconds > 0f;
        return seconds;
    }

    protected void PopupCallBack()
    {
        isTweenning = false;
        Tell(PANEL_POPUP_CALLBACK);
    }

    protected void OnHidePrefab(VarStore store)
    {
        StopHiding();
        isTweenning = false;
        SetActive(false);
    }

    /// <summary>Opens the panel, with its sound unless it is open already.</summary>
    protected void ShowPrefab()
    {
        if (!isOpen && m_cview != null)
        {
            PlaySound(m_cview.m_openSound);
            // As an effect: the next button would silence a sound of the interface.
            SoundSystem.Ins.PlayOneShot(m_cview.m_tune);
        }
        if (!isOpen && m_graphicRaycaster != null)
        {
            m_graphicRaycaster.OpenedAt = Time.Real;
        }
        ShowTween();
    }

    /// <summary>Closes the panel, with its sound and animation when it is in sight.</summary>
    protected void HidePrefab()
    {
        if (isHiding)
        {
            return;
        }
        if (isOpen && m_cview != null)
        {
            PlaySound(m_cview.m_closeSound);
        }
        if (!isOpen || !HideTween())
        {
            SetActive(false);
        }
    }

    /// <summary>Whether the closing animation still plays. The callback runs at the end of each of its items: ask again then.</summary>
    protected bool IsStillClosing(Action ended) => m_cViewPopUP != null && m_cViewPopUP.isHidePlaying(ended);

    private static void PlaySound(int soundId)
    {
        // Panels that a scene change destroys make no sound.
        if (soundId != 0 && !GuiHelper.Ins.switching)
        {
            SoundSystem.Ins.PlayUIAudio(soundId);
        }
    }

    /// <summary>Gives up a pending end of the closing animation.</summary>
    private void StopHiding()
    {
        if (m_hideTimer is not null)
        {
            Timer.Release(m_hideTimer);
            m_hideTimer = null;
            SetDeaf(false);
        }
    }

    private void SetDeaf(bool isDeaf)
    {
        if (m_graphicRaycaster != null)
        {
            m_graphicRaycaster.IsDeaf = isDeaf;
        }
    }

    private void OnClosingEnd()
    {
        // The panel may have been opened again meanwhile.
        if (isHiding)
        {
            isTweenning = false;
        }
    }
}
