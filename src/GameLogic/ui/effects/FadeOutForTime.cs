namespace GameLogic.UI.Effects;

/// <summary>Lets a setting of the object's material run down some time after the object has appeared.</summary>
public class FadeOutForTime : Component
{
    /// <summary>What the setting loses in a second, for a rate of 1.</summary>
    private const float LOSS = 150f;

    public float m_DelayTime = 2f;

    /// <summary>How quickly the setting runs down.</summary>
    public float m_Fadeout = 0.5f;

    public string m_PropertyName = "_BumpAmt";

    /// <summary>Where it stops.</summary>
    public float m_EndTime;

    private Material? mat;
    private float fDistortionOld;
    private float fDistortion;
    private float fStartTime;

    protected override void OnEnable() => Restart();

    protected override void Start()
    {
        Renderer? renderer = GetComponent<Renderer>();
        Material? own = renderer == null ? null : renderer.OwnMaterial;
        if (own != null && own.Has(m_PropertyName))
        {
            mat = own;
            fDistortionOld = own.GetFloat(m_PropertyName);
        }
        Restart();
    }

    protected override void Update()
    {
        if (mat == null)
        {
            return;
        }
        if (Time.Now - fStartTime > m_DelayTime)
        {
            fDistortion -= m_Fadeout * Time.Delta * LOSS;
        }
        fDistortion = MathF.Max(fDistortion, m_EndTime);
        mat.SetFloat(m_PropertyName, fDistortion);
    }

    private void Restart()
    {
        fStartTime = Time.Now;
        fDistortion = fDistortionOld;
        if (mat != null)
        {
            mat.SetFloat(m_PropertyName, fDistortion);
        }
    }
}
