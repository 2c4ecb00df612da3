namespace GameLogic.UI.Kit;

/// <summary>Shows sprites by their names. Its template names the first one, and the atlas for those to come.</summary>
public class CImage : Image
{
    private string m_AtlasName = "";
    private string m_SpriteName = "";
    private bool isGray;

    [NotCopied]
    private Material? mMaterial;

    [NotCopied]
    private Material? mMaterialGray;

    /// <summary>The atlas that the template names.</summary>
    public string AtlasPath => m_AtlasName;

    /// <summary>The sprite that the template names.</summary>
    public string SpriteName => m_SpriteName;

    /// <summary>The sprite that is shown now.</summary>
    public string CurName => CurSpriteName;

    /// <inheritdoc cref="CurName"/>
    [NotCopied]
    public string CurSpriteName { get; private set; } = "";

    /// <summary>The atlas of the sprite that is shown now.</summary>
    [NotCopied]
    public string CurAtlasName { get; private set; } = "";

    /// <summary>Takes the looks of an atlas; null when there is no such atlas.</summary>
    public ImageAtlas? ForceFreshAtlas(string atlasName)
    {
        ImageAtlas? atlas = AtlasManager.Ins.GetAtlas(atlasName);
        if (atlas == null)
        {
            LogUtils.Error("GetAtlas Faild ,this Atlas Name:", atlasName);
            return null;
        }
        (mMaterial, mMaterialGray) = (atlas.Material, atlas.GrayMaterial);
        Material = isGray ? mMaterialGray : mMaterial;
        return atlas;
    }

    /// <summary>Shows the template's sprite; false when there is no atlas for it.</summary>
    public bool ForceReconstruct()
    {
        if (m_AtlasName == "" || m_SpriteName == "")
        {
            Sprite = null;
            return false;
        }
        ImageAtlas? atlas = ForceFreshAtlas(m_AtlasName);
        if (atlas == null)
        {
            return false;
        }
        Sprite? sprite = atlas.GetSprite(m_SpriteName);
        if (Sprite == null || Sprite != sprite)
        {
            (Sprite, CurAtlasName, CurSpriteName) = (sprite, m_AtlasName, m_SpriteName);
        }
        return true;
    }

    /// <summary>Shows the template's sprite where another one is shown.</summary>
    public bool Reconstruct() => (CurSpriteName != m_SpriteName || CurAtlasName != m_AtlasName) && ForceReconstruct();

    /// <summary>Takes all sprites away; false when there was none.</summary>
    public bool Discrete()
    {
        bool hadSprite = Sprite != null || OverrideSprite != null;
        (Sprite, OverrideSprite) = (null, null);
        return hadSprite;
    }

    /// <summary>Shows another sprite of the template's atlas; an empty name brings back the template's own.</summary>
    public void ChangeSprite(string spriteName)
    {
        if (spriteName == CurSpriteName && CurAtlasName == m_AtlasName)
        {
            return;
        }
        OverrideSprite = spriteName == "" ? null : AtlasManager.Ins.GetSprite(m_AtlasName, spriteName);
        (CurAtlasName, CurSpriteName) = (m_AtlasName, spriteName);
    }

    /// <summary>Shows a sprite of any atlas. Without such an atlas the sprite that is there stays.</summary>
    public void ChangeAtlasSprite(string atlasName, string spriteName)
    {
        if (spriteName == CurSpriteName && atlasName == CurAtlasName)
        {
            return;
        }
        if (spriteName == "")
        {
            OverrideSprite = null;
        }
        else
        {
            ImageAtlas? atlas = ForceFreshAtlas(atlasName);
            OverrideSprite = atlas == null ? OverrideSprite : atlas.GetSprite(spriteName);
        }
        (CurAtlasName, CurSpriteName) = (atlasName, spriteName);
    }

    /// <summary>Forgets which sprite is shown, and the atlas's looks.</summary>
    public void ResetMaterials()
    {
        (CurAtlasName, CurSpriteName) = ("", "");
        (mMaterial, mMaterialGray) = (null, null);
    }

    public void SetGray(bool isGray)
    {
        this.isGray = isGray;
        if (MaterialExtension.IsGray(Material) != isGray)
        {
            Material = !isGray ? mMaterial : mMaterialGray != null ? mMaterialGray : CRawImage.GlobalGray;
        }
    }

    protected override void OnCopied(Component original)
    {
        // Templates may also give the sprite itself, which knows its names.
        if (m_SpriteName == "" && Sprite != null && Sprite.Sheet != null)
        {
            (m_AtlasName, m_SpriteName) = (Sprite.Sheet.Name, Sprite.Name);
        }
    }

    protected override void Awake()
    {
        if (CurAtlasName != "")
        {
            ForceFreshAtlas(CurAtlasName);
        }
        else if (m_SpriteName != "")
        {
            Sprite = null;
            ForceReconstruct();
        }
    }
}
