namespace GameLogic.UI;

/// <summary>Writes the frame rate into a text, when it is switched on.</summary>
public class FpsTxt : Component
{
    public bool openFps { get; set; }

    public CTextMesh? cTextMesh { get; set; }

    public Canvas? canvas { get; set; }

    protected override void Start()
    {
        if (openFps)
        {
            canvas!.Enabled = true;
            FpsUtils.Ins.Show(true);
        }
    }

    protected override void LateUpdate()
    {
        if (openFps)
        {
            cTextMesh!.text = FpsUtils.Ins.fpsTxt;
        }
    }
}
