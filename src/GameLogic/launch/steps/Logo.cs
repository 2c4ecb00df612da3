namespace Launch;

/// <summary>The name of the game, as it is written in the player's language.</summary>
public class Logo : RawImage
{
    protected override void Start()
    {
        Texture = AssetSystem.Ins.LoadAsset<Texture>(LocalDefine.LogoPath);
        AssetSystem.Ins.UnloadAsset(LocalDefine.LogoPath);
    }
}
