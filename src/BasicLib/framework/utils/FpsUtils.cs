using System.Numerics;

namespace Velmora.BasicLib.Utils;

/// <summary>Measures the frame rate and writes it as a text.</summary>
public class FpsUtils : SinglerMono<FpsUtils>
{
    /// <summary>Seconds over which frames are counted.</summary>
    private const float UPDATE_RATE = 1f;

    /// <summary>Seconds after which the lowest and the highest rate are forgotten.</summary>
    private const float TIME_TO_RESET = 10f;

    private float[] m_averageFpsSamples = [];
    private int m_avgFpsSamplesCount;
    private int m_indexSample;
    private int m_frameCount;
    private float m_deltaTime;
    private float m_timeToResetMinFpsPassed;
    private float m_timeToResetMaxFpsPassed;
    private bool m_showFpsTxt = true;
    private UnsafeString? m_unsafeString;

    /// <summary>The rate that the last frame alone would give.</summary>
    public float currentFPS { get; private set; }

    public float averageFPS { get; private set; }

    public float minFPS { get; private set; }

    public float maxFPS { get; private set; }

    /// <summary>Whole frames a second, counted over the last second.</summary>
    public int currentIntFPS { get; private set; }

    /// <summary>Milliseconds a frame, counted over the last second.</summary>
    public float fps_Time { get; private set; }

    /// <summary>How many frames the average covers at least; read once, when the singleton is set up.</summary>
    public int averageSamples { get; set; } = 150;

    public string fpsTxt => m_unsafeString?.ToString() ?? "";

    public override void OnInit()
    {
        base.OnInit();
        m_averageFpsSamples = new float[BitOperations.RoundUpToPowerOf2((uint)averageSamples)];
    }

    /// <summary>Switches the text and all but the current rate on or off.</summary>
    public void Show(bool showTxt)
    {
        m_showFpsTxt = showTxt;
        if (showTxt)
        {
            m_unsafeString = new UnsafeString(128);
        }
    }

    protected override void Update()
    {
        float seconds = Time.UnscaledDelta;
        currentFPS = 1f / seconds;
        if (m_showFpsTxt)
        {
            CountFrame(seconds);
            UpdateAverage();
            UpdateExtremes(seconds);
        }
    }

    protected override void LateUpdate()
    {
        if (m_showFpsTxt && m_unsafeString is not null)
        {
            m_unsafeString.UnsafeClear();
            m_unsafeString.UnsafeAppend("FPS:");
            m_unsafeString.UnsafeAppend(StringUtils.ToStringNonAlloc(currentIntFPS));
            m_unsafeString.UnsafeAppend(" AVG:");
            m_unsafeString.UnsafeAppend(StringUtils.ToStringNonAlloc((int)averageFPS));
            m_unsafeString.UnsafeAppend(" MS:");
            m_unsafeString.UnsafeAppend(StringUtils.ToStringNonAlloc((int)fps_Time));
        }
    }

    private void CountFrame(float seconds)
    {
        m_frameCount++;
        m_deltaTime += seconds;
        if (m_deltaTime > UPDATE_RATE)
        {
            currentIntFPS = (int)(m_frameCount / m_deltaTime);
            fps_Time = m_deltaTime / m_frameCount * 1000f;
            m_deltaTime = 0f;
            m_frameCount = 0;
        }
    }

    private void UpdateAverage()
    {
        m_averageFpsSamples[m_indexSample] = currentFPS;
        m_indexSample = (m_indexSample + 1) % m_averageFpsSamples.Length;
        m_avgFpsSamplesCount = Math.Min(m_avgFpsSamplesCount + 1, m_averageFpsSamples.Length);
        float sum = 0f;
        for (int i = 0; i < m_avgFpsSamplesCount; i++)
        {
            sum += m_averageFpsSamples[i];
        }
        averageFPS = sum / m_avgFpsSamplesCount;
    }

    private void UpdateExtremes(float seconds)
    {
        m_timeToResetMinFpsPassed += seconds;
        m_timeToResetMaxFpsPassed += seconds;
        if (currentFPS < minFPS || minFPS <= 0f || m_timeToResetMinFpsPassed > TIME_TO_RESET)
        {
            minFPS = currentFPS;
            m_timeToResetMinFpsPassed = 0f;
        }
        if (currentFPS > maxFPS || m_timeToResetMaxFpsPassed > TIME_TO_RESET)
        {
            maxFPS = currentFPS;
            m_timeToResetMaxFpsPassed = 0f;
        }
    }
}
