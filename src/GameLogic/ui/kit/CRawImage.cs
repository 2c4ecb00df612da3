namespace GameLogic.UI.Kit;

/// <summary>Shows one whole texture: that of its template, or others one after the other while the game runs.</summary>
public class CRawImage : RawImage
{
    private static Material? globalGrayMat;

    private string m_TexturePath = "";
    private bool m_isLoadAsync;

    /// <summary>Whether the image gets its textures from <see cref="UGUIUtility.SetRawImage"/>.</summary>
    public bool IsDynamic { get; set; }

    /// <summary>The hash of the path whose texture is shown.</summary>
    [NotCopied]
    public int currentTextureCode { get; internal set; }

    /// <summary>The path that was asked for last; a texture that comes for another one comes too late.</summary>
    [NotCopied]
    internal string? WantedTexture { get; set; }

    /// <summary>The grey look of all images that come from no atlas.</summary>
    internal static Material GlobalGray
    {
        get
        {
            if (globalGrayMat == null)
            {
                globalGrayMat = ImageAtlas.CreateMaterial(isGray: true);
            }
            return globalGrayMat;
        }
    }

    /// <summary>Shows the template's texture; false when it names none.</summary>
    public bool Reconstruct()
    {
        if (m_TexturePath == "")
        {
            return false;
        }
        WantedTexture = m_TexturePath;
        if (m_isLoadAsync)
        {
            AtlasManager.Ins.GetTextureAsync(m_TexturePath, Receive);
        }
        else
        {
            Texture = AtlasManager.Ins.GetTexture(m_TexturePath);
        }
        return true;
    }

    /// <summary>Takes the texture away; false when there was none. A dynamic image forgets its template's texture as well.</summary>
    public bool Discrete()
    {
        bool hadTexture = Texture != null;
        Clear();
        if (IsDynamic)
        {
            m_TexturePath = "";
        }
        return hadTexture;
    }

    /// <summary>Shows nothing until another texture is asked for.</summary>
    public void Clear()
    {
        Texture = null;
        WantedTexture = null;
    }

    public void SetGray(bool isGray)
    {
        if (MaterialExtension.IsGray(Material) != isGray)
        {
            Material = isGray ? GlobalGray : null;
        }
    }

    protected override void Awake() => Reconstruct();

    private void Receive(Texture? texture, object? _)
    {
        if (this != null && WantedTexture == m_TexturePath)
        {
            Texture = texture;
        }
    }
}
