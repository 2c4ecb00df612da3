using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>
/// Shows the player one control after the other that he has to touch, on whatever panels they are. All else is dark and takes
/// no touches meanwhile, so a step that cannot be shown ends the guide.
/// </summary>
public class GuidePanel() : DialogueBasePanel("GuidePanel")
{
    /// <summary>The player has done it all, or wants to go on without; carries int guide.</summary>
    public const int GUIDE_FINISHED = 1002;

    private const float SEARCH_SECONDS = 0.1f;
    private const int MOST_SEARCHES = 36;
    private const float HAND_SECONDS = 1f;

    /// <summary>How dark the picture is: while somebody speaks the player looks around, then he is to see one control only.</summary>
    private const float SPEAKING_SHADE = 0.3f, POINTING_SHADE = 0.78f;

    /// <summary>Where lists keep their rows. A step that names one means the row of the item that guides explain.</summary>
    private const string ROW = "/View/Content/Row/";

    private static readonly Vector2 s_overRight = new(428f, -156f), s_overLeft = new(-428f, -156f);

    private HoleImage? m_holeImageMask;
    private SceneObject? handObj;
    private RectTransform? m_tipTrans;
    private CTextMesh? m_tipTxt;

    /// <summary>The next step.</summary>
    private int m_guideIndex;

    private GuideInfo? m_guideInfo;
    private GuidePropInfo? m_guidePropInfo;
    private SceneObject? m_dialogueObj;
    private Timer? m_timer;
    private Tween m_guideTweener;
    private CButton? m_otherButton;
    private GuideTip? m_tip;

    public override void OnStart()
    {
        m_holeImageMask = GetChild<HoleImage>("Root/Mask");
        handObj = GetGameObject("hand");
        m_tipTrans = GetChild<RectTransform>("tipObj");
        m_tipTxt = GetChild<CTextMesh>("tipObj/tipTxt");
        m_txtContent = GetChild<CText>("Dialogue/Person/content");
        m_txtName = GetChild<CText>("Dialogue/Person/Title/name");
        m_rawImage = GetChild<CRawImage>("Dialogue/Person/Photo");
        m_rectTitle = GetChild<RectTransform>("Dialogue/Person/Title");
        m_dialogueObj = GetGameObject("Dialogue/Person");
        m_btnMask = BindButtonClick("Root/Mask", OnNextSentence);
        m_btnOver = BindButtonClick("Dialogue/btn", OnClickOver);
        m_tip = new GuideTip(m_tipTrans!, m_tipTxt!);
        CloseHole();
        SetSpeaking(false);
        handObj!.SetActive(false);
        UGUIUtility.SetActive(m_tipTrans, false);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        m_guideInfo = API.Serializer.GetSerializer<GuideSerializer>()!.GetGuideInfo(varStore.GetInt());
        UGUIUtility.SetActive(m_btnOver, m_guideInfo is not { guideType: 0 });
        if (m_guideInfo is null)
        {
            return;
        }
        m_dialogueInfo = API.Serializer.GetSerializer<DialogueSerializer>()!.GetDialogueInfo(m_guideInfo.dialogueId);
        if (m_dialogueInfo is null)
        {
            // The guide may end at once, and nobody listens to the panel before it is shown.
            API.Next.Next(_ => NextStepGuide(ref m_guideIndex), null);
            return;
        }
        SetSpeaking(true);
        OnNextSentence();
    }

    public override void OnHide()
    {
        ClearTimer();
        m_guideTweener.Kill();
        ClearOtherButton();
        base.OnHide();
    }

    public override void OnClickOver()
    {
        if (m_guideInfo is null)
        {
            DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
        }
        else
        {
            DispatchEvent(GUIDE_FINISHED, VarStore.CreateVarStore().AddInt(m_guideInfo.iD));
        }
    }

    /// <summary>All is said, now it is shown.</summary>
    public override void EndDialogue()
    {
        SetSpeaking(false);
        NextStepGuide(ref m_guideIndex);
    }

    /// <summary>The step with this number; none when the guide ends before it.</summary>
    public GuidePropInfo? GetGuideProp(int id) => Array.Find(m_guideInfo!.Arrays, step => step.iD == id);

    public void NextStepGuide(ref int index)
    {
        if (!IsShow())
        {
            LogUtils.Warning("GuidePanel::NextStepGuide Panel is Hide.");
            return;
        }
        m_guidePropInfo = GetGuideProp(index++);
        if (m_guidePropInfo is null)
        {
            OnClickOver();
        }
        else if (m_guidePropInfo.delayTime > 0f)
        {
            CloseHole();
            handObj!.SetActive(false);
            handObj.RectTransform.AnchoredPosition = Vector2.Zero;
            StartTimer(m_guidePropInfo.delayTime, 1);
        }
        else
        {
            Search();
        }
    }

    /// <summary>Points at the control of a step; false when it is not there, or not yet.</summary>
    public bool GetPanel(GuidePropInfo? step)
    {
        if (step is null || !IsShow())
        {
            return Miss("guidePropInfo is null.");
        }
        // A panel that opens or closes carries its controls with it.
        if (API.Gui.GetPanel(step.panelName) is not SharpIPanel { isOpen: true, isTweenning: false } panel)
        {
            return Miss($"tarPanel = {step.panelName} not found !");
        }
        if (!TryGetTarget(step.buttonPath, panel.uiPrefab, out SceneObject? target) || !target.ActiveInHierarchy || target.Transform.LocalScale == Vector3.Zero)
        {
            return Miss($"buttonPath = {step.buttonPath} not found !");
        }
        CButton? button = target.GetComponent<CButton>();
        if (button != null && !CanBeTouched(button))
        {
            return Miss($"buttonPath = {step.buttonPath} is covered !");
        }
        try
        {
            m_otherButton = button;
            m_otherButton!.onClick.Add(StepCompleteHandler);
            PointAt(target.RectTransform, step);
        }
        catch (Exception failure)
        {
            LogUtils.Error("GuidePanel::GetPanel ", failure.ToString());
            DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
        }
        return true;
    }

    private static bool TryGetTarget(string path, SceneObject? panel, [NotNullWhen(true)] out SceneObject? target)
    {
        if (path.Split(ROW) is [string list, string control])
        {
            LoopScrollRect? rows = UGUIUtility.GetChild<LoopScrollRect>(list, panel);
            panel = rows == null ? null : rows.Reveal(static data => data is CItem item && GuidanceManager.IsExplained(item.itemId));
            path = control;
        }
        return UGUIUtility.TryGetChild(path, panel, out target);
    }

    /// <summary>Whether a touch would reach the control if this panel were not there.</summary>
    private bool CanBeTouched(CButton button)
    {
        List<Graphic> found = [];
        Canvases.Under(Hands.MiddleOf(button.SceneObject), found);
        Graphic? top = found.Find(graphic => graphic.GetComponentInParent<CPanel>() != m_cview);
        return top != null && top.GetComponentInParent<CButton>() == button;
    }

    private void PointAt(RectTransform target, GuidePropInfo step)
    {
        Rect place = PlaceOf(target);
        if (step.maskType == 0)
        {
            m_holeImageMask!.SetHole(place.Center, place.Width / 2f);
        }
        else
        {
            m_holeImageMask!.SetHoleRect(place.Center, place.Width, place.Height);
        }
        bool isLeft = place.Center.X < 0f;
        RectTransform hand = handObj!.RectTransform;
        handObj.SetActive(true);
        hand.LocalScale = new Vector3(isLeft ? 1f : -1f, 1f, 1f);
        m_guideTweener.Kill();
        m_guideTweener = hand.AnchorTo(new Vector3(place.Center, 0f), HAND_SECONDS);
        RectTransform over = m_btnOver!.SceneObject.RectTransform;
        over.AnchoredPosition = isLeft ? s_overRight : s_overLeft;
        m_tip!.Show(API.Text.GetTaskString(step.content), m_holeImageMask.RectTransform.Rect, place, hand.Size.X, PlaceOf(over));
    }

    /// <summary>Where an element of any panel lies, measured from the middle of this one.</summary>
    private Rect PlaceOf(RectTransform element)
    {
        return Rect.FromMinMax(Find(element.Rect.Min), Find(element.Rect.Max));

        Vector2 Find(Vector2 corner)
        {
            CanvasSpace.ScreenToLocal(m_holeImageMask!.Transform, CanvasSpace.LocalToScreen(element, corner), out Vector2 place);
            return place;
        }
    }

    private void Search()
    {
        if (!GetPanel(m_guidePropInfo))
        {
            StartTimer(SEARCH_SECONDS, 0);
        }
    }

    private bool Miss(string what)
    {
        OnTimerOutHandler();
        LogUtils.Warning("GuidePanel::NextGuide ", what);
        return false;
    }

    private void StartTimer(float seconds, int repeatCount)
    {
        ClearTimer();
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerCheckHandler);
        m_timer.Init(seconds, repeatCount);
        m_timer.Start();
    }

    private void OnTimerCheckHandler(VarStore varStore)
    {
        if (m_timer!.repeatCount > 0)
        {
            // The step's own delay is over.
            ClearTimer();
            Search();
        }
        else if (GetPanel(m_guidePropInfo))
        {
            ClearTimer();
        }
    }

    /// <summary>Gives up a control that does not appear.</summary>
    private void OnTimerOutHandler()
    {
        if (m_timer is { runing: true, currentCount: >= MOST_SEARCHES })
        {
            ClearTimer();
            DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
        }
    }

    private void StepCompleteHandler()
    {
        ClearOtherButton();
        UGUIUtility.SetActive(m_tipTrans, false);
        NextStepGuide(ref m_guideIndex);
    }

    private void ClearOtherButton()
    {
        UnBindButtonClick(m_otherButton, StepCompleteHandler);
        m_otherButton = null;
    }

    private void ClearTimer()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }

    /// <summary>A round hole is never quite closed: a touch on the very middle would go through.</summary>
    private void CloseHole() => m_holeImageMask!.SetHoleRect(Vector2.Zero, 0f, 0f);

    private void SetSpeaking(bool isSpeaking)
    {
        m_btnMask!.Enabled = isSpeaking;
        m_holeImageMask!.Color = m_holeImageMask.Color.WithAlpha(isSpeaking ? SPEAKING_SHADE : POINTING_SHADE);
        m_dialogueObj!.SetActive(isSpeaking);
    }
}
