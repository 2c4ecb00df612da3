using System.Reflection;

namespace Launch;

/// <summary>
/// Takes the steps of the launch one after the other. A step that fails tries again by itself for as often as its class
/// may, then the player decides.
/// </summary>
public abstract class GuideQueue : ISingler
{
    public static readonly int GuideStep_Finished = StringHash.Of("GuideStep_Finished");
    public static readonly int GuideStep_Error = StringHash.Of("GuideStep_Error");

    private readonly Dictionary<Type, StepTypeAttribute> m_guideDics = [];
    private readonly Queue<Type> m_guideSteps = [];
    private float m_progress;

    public virtual void OnInit()
    {
    }

    /// <summary>Puts a step at the end of the queue, once.</summary>
    public void AddStep<T>() where T : GuideStep
    {
        if (m_guideDics.ContainsKey(typeof(T)))
        {
            return;
        }
        if (typeof(T).GetCustomAttribute<StepTypeAttribute>() is not { } attribute)
        {
            LogUtils.Error("GuideQueue::AddStep ", typeof(T).Name, " StepTypeAttribute not found !");
            return;
        }
        m_guideDics.Add(typeof(T), attribute);
        m_guideSteps.Enqueue(typeof(T));
    }

    public void Start() => Next();

    /// <summary>Runs when the last step has finished.</summary>
    protected virtual void OnGuideFinished()
    {
    }

    private void Next()
    {
        if (!m_guideSteps.TryDequeue(out Type? type))
        {
            // Not while a question is open, such as that of a repair: the start of the game would close it.
            Guide.Ins.AfterQuestions(End);
            return;
        }
        GuideStep step = (GuideStep)AllocUtils.CreateVar(type);
        LogUtils.Log("GuideQueue Start => ", type.Name);
        step.tryCount = m_guideDics[type].tryCount;
        step.AddEventListener(GuideStep_Finished, OnStepFinished);
        step.AddEventListener(GuideStep_Error, OnStepError);
        float end = m_progress + m_guideDics[type].share / m_guideDics.Values.Sum(static attribute => attribute.share);
        Guide.Ins.backPanel.SetPart(m_progress, end);
        m_progress = end;
        Take(step, step.Start);
    }

    private void End()
    {
        if (!App.IsQuitting)
        {
            OnGuideFinished();
        }
    }

    private void OnStepFinished(VarStore varStore)
    {
        // The game may end in the frame in which a step does; then nothing new begins.
        if (App.IsQuitting)
        {
            return;
        }
        GuideStep step = (GuideStep)varStore.GetObject();
        LogUtils.Log("GuideQueue End  => ", step.GetType().Name);
        step.Destroy();
        Next();
    }

    private void OnStepError(VarStore varStore)
    {
        if (App.IsQuitting)
        {
            return;
        }
        GuideStep step = (GuideStep)varStore.GetObject();
        LogUtils.Log("GuideQueue Error  => ", step.GetType().Name);
        if (step.tryCount > 0)
        {
            LogUtils.Error(step.ToError());
            step.tryCount--;
            Take(step, step.ReTry);
            return;
        }
        Ask(step, m_guideDics[step.GetType()].msgBoxType, step.ToMessage());
    }

    /// <summary>Runs a step. An exception counts as a failure, or the launch would wait for the step forever.</summary>
    private static void Take(GuideStep step, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            LogUtils.Error("GuideQueue ", step.GetType().Name, " exception => ", failure.ToString());
            Ask(step, Guide.MsgBoxType.ForceRetry, LaunchInfo.GetUdpateLangage("StepError"));
        }
    }

    private static void Ask(GuideStep step, Guide.MsgBoxType type, string message) =>
        Guide.Ins.messageBox.ShowMBox((int)type, message, () => Take(step, step.ReTry), null);
}
