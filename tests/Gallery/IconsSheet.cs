using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Every sprite of every atlas, as large as it is drawn, with its name.</summary>
internal sealed class IconsSheet : Sheet
{
    private const int PerRow = 6;
    private const int RowsPerPage = 10;

    protected override int Height => 1440;

    protected override void Draw()
    {
        foreach (SpriteSheet atlas in Resources.LoadAll<SpriteSheet>(SpriteSheet.Folder.TrimEnd('/')))
        {
            foreach (Sprite[] page in atlas.Sprites.OrderBy(sprite => sprite.Name).Chunk(PerRow * RowsPerPage))
            {
                Paper paper = new();
                foreach ((int i, Sprite[] row) in page.Chunk(PerRow).Index())
                {
                    Draw(paper.Row(160f, i == 0 ? atlas.Name : ""), row);
                }
                Shoot();
                EngineObject.DestroyNow(SceneObject.Find("paper"));
                EngineObject.DestroyNow(SceneObject.Find("camera"));
            }
        }
    }

    private static void Draw(Transform row, Sprite[] sprites)
    {
        foreach ((int i, Sprite sprite) in sprites.Index())
        {
            Image picture = Paper.Box(row, i * 168f, 0f, Math.Min(sprite.Size.X, 128f), Math.Min(sprite.Size.Y, 128f), "#FFFFFF", sprite);
            picture.KeepsAspect = sprite.Border == default;
            Text name = Paper.Write<Text>(row, i * 168f, 130f, 160f, 30f, sprite.Name, 22f, Paper.Dim);
            (name.Fit, name.Wraps) = (TextFit.Dots, false);
        }
    }
}
