namespace Velmora.Engine;

/// <summary>An asset that others are part of: a load that asks for one of their types finds them.</summary>
public interface IAssetParts
{
    IEnumerable<EngineObject> Parts { get; }
}

/// <summary>Many small pictures in one texture, found by name.</summary>
public sealed class SpriteSheet : EngineObject, IAssetParts
{
    /// <summary>Where the sheets lie that templates name: "CommonUI/Button" is the sprite "Button" of the sheet "CommonUI" there.</summary>
    public const string Folder = "Prefabs/UI/UIAtlas/";

    private readonly Dictionary<string, Sprite> _byName = [];

    public SpriteSheet(Texture texture, IReadOnlyList<Sprite> sprites)
    {
        (Texture, Sprites) = (texture, sprites);
        foreach (Sprite sprite in sprites)
        {
            _byName.Add(sprite.Name, sprite);
            sprite.Sheet = this;
        }
    }

    public Texture Texture { get; }

    public IReadOnlyList<Sprite> Sprites { get; }

    public IEnumerable<EngineObject> Parts => [.. Sprites, Texture];

    /// <summary>The sprite that content calls "Sheet/Name", or null.</summary>
    internal static Sprite? FindSprite(string key)
    {
        int slash = key.LastIndexOf('/');
        EngineObject? sheet = slash < 0 ? null : Resources.Find(Folder + key[..slash], typeof(SpriteSheet));
        return sheet != null ? ((SpriteSheet)sheet).Find(key[(slash + 1)..]) : null;
    }

    /// <summary>The sprite with this name, or null.</summary>
    public Sprite? Find(string name) => _byName.GetValueOrDefault(name);
}
