namespace Launch;

/// <summary>The name of the game, as it is written in the player's language.</summary>
public class Logo : RawImage
{
    protected override void Awake()
    {
        // Awake, not Start: after the launch the logo is visible in this very frame.
        if (Language.Config_Path.Length > 0)
        {
            Show();
        }
    }

    protected override void Start()
    {
        if (Texture == null)
        {
            Show();
        }
    }

    private void Show()
    {
        Texture = AssetSystem.Ins.LoadAsset<Texture>(LocalDefine.LogoPath);
        AssetSystem.Ins.UnloadAsset(LocalDefine.LogoPath);
    }
}
