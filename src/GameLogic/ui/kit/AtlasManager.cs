namespace GameLogic.UI.Kit;

/// <summary>Keeps the pictures that elements ask for by name, until the game gives them up.</summary>
public class AtlasManager : Singler<AtlasManager>, ISingler
{
    private readonly Dictionary<string, ImageAtlas> mImageAtlas = [];
    private readonly Dictionary<string, FontAtlas> mFontAtlas = [];
    private readonly Dictionary<string, TextureAtlas> mTextureAtlas = [];
    private readonly Dictionary<string, Texture> mTextures = [];
    private string m_ui_ATLAS_PATH = SpriteSheet.Folder;
    private string m_texture_PATH = "Textures/";
    private string m_font_ATLAS_PATH = "";

    public virtual void OnInit()
    {
    }

    /// <summary>Says in which folders the atlases of each kind lie.</summary>
    public void Init(string atlasPath, string textPath, string fontPath) => (m_ui_ATLAS_PATH, m_texture_PATH, m_font_ATLAS_PATH) = (atlasPath, textPath, fontPath);

    /// <summary>The atlas with this name, or null.</summary>
    public ImageAtlas? GetAtlas(string atlasName) => Get(mImageAtlas, m_ui_ATLAS_PATH, atlasName, static sheet => new ImageAtlas(sheet));

    public TextureAtlas? GetTextureAtlas(string atlasName) => Get(mTextureAtlas, m_texture_PATH, atlasName, static sheet => new TextureAtlas(sheet));

    public FontAtlas? GetFontAtlas(string fontName) => Get(mFontAtlas, m_font_ATLAS_PATH, fontName, static sheet => new FontAtlas(sheet));

    public Sprite? GetSprite(string atlasName, string spriteName)
    {
        ImageAtlas? atlas = GetAtlas(atlasName);
        return atlas == null ? null : atlas.GetSprite(spriteName);
    }

    /// <summary>The texture at this path, or null.</summary>
    public Texture? GetTexture(string textureName)
    {
        if (!mTextures.TryGetValue(textureName, out Texture? texture))
        {
            Keep(textureName, texture = AssetSystem.Ins.LoadAsset<Texture>(textureName));
        }
        return texture;
    }

    /// <summary>Calls back with the texture at this path, inside the call when it is there already.</summary>
    public void GetTextureAsync(string texturePath, Action<Texture?, object?> callback, object? param = null)
    {
        if (mTextures.TryGetValue(texturePath, out Texture? ready))
        {
            callback(ready, param);
            return;
        }
        AssetSystem.Ins.LoadAssetAsync(texturePath, isResident: false, (asset, path, _) =>
        {
            Texture? texture = asset as Texture;
            Keep(path, texture);
            callback(texture, param);
        });
    }

    /// <summary>Gives up what a scene has used; fonts only when asked to.</summary>
    public void ClearAtlasDic(bool includeResident)
    {
        ResetAtlasDic();
        if (includeResident)
        {
            ClearFontAtlas();
        }
        ClearTexture();
    }

    /// <summary>Gives up all atlases that are not permanent.</summary>
    public void ResetAtlasDic()
    {
        ClearImageAtlas();
        ClearTextureAtlas();
    }

    public void ClearImageAtlas() => Clear(mImageAtlas, m_ui_ATLAS_PATH);

    public void ClearTextureAtlas() => Clear(mTextureAtlas, m_texture_PATH);

    public void ClearFontAtlas() => mFontAtlas.Clear();

    public void ClearTexture()
    {
        foreach (string path in mTextures.Keys)
        {
            AssetSystem.Ins.UnloadAsset(path);
        }
        mTextures.Clear();
    }

    private static T? Get<T>(Dictionary<string, T> atlases, string folder, string name, Func<SpriteSheet, T> make) where T : BaseAtlas
    {
        if (!atlases.TryGetValue(name, out T? atlas))
        {
            SpriteSheet? sheet = AssetSystem.Ins.LoadAsset<SpriteSheet>(folder + name);
            if (sheet == null)
            {
                AssetSystem.Ins.UnloadAsset(folder + name);
                return null;
            }
            atlases.Add(name, atlas = make(sheet));
        }
        return atlas;
    }

    private static void Clear<T>(Dictionary<string, T> atlases, string folder) where T : BaseAtlas
    {
        foreach ((string name, T atlas) in atlases)
        {
            if (!atlas.Permanent)
            {
                EngineObject.Destroy(atlas);
                AssetSystem.Ins.UnloadAsset(folder + name);
                atlases.Remove(name);
            }
        }
    }

    /// <summary>Takes over the request of a texture that has come; of two requests only one is needed.</summary>
    private void Keep(string path, Texture? texture)
    {
        if (texture == null || !mTextures.TryAdd(path, texture))
        {
            AssetSystem.Ins.UnloadAsset(path);
        }
    }
}
