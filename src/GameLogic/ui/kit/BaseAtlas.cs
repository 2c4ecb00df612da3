namespace GameLogic.UI.Kit;

/// <summary>Pictures by name, kept for the elements that show them.</summary>
public abstract class BaseAtlas(SpriteSheet sheet) : EngineObject
{
    /// <summary>Whether the atlas stays when the others are given up.</summary>
    public bool Permanent { get; set; }

    /// <summary>The picture with this name, or null.</summary>
    public Sprite? GetSprite(string name) => sheet.Find(name);
}

/// <summary>The pictures of the user interface, with the looks in which images show them.</summary>
public class ImageAtlas(SpriteSheet sheet) : BaseAtlas(sheet)
{
    public Material Material { get; } = CreateMaterial(isGray: false);

    public Material GrayMaterial { get; } = CreateMaterial(isGray: true);

    internal static Material CreateMaterial(bool isGray)
    {
        Material material = new("canvas");
        MaterialExtension.SetGray(material, isGray);
        return material;
    }
}

/// <summary>Textures that come together in one sheet.</summary>
public class TextureAtlas(SpriteSheet sheet) : BaseAtlas(sheet);

/// <summary>Characters that are pictures, each found by itself.</summary>
public class FontAtlas(SpriteSheet sheet) : BaseAtlas(sheet);
