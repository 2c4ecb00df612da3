using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>
/// A page of pictures to look at. Derive a class and it is part of the gallery: build a scene, let it run, shoot,
/// as often as needed. The pictures come to stand side by side.
/// </summary>
internal abstract class Sheet
{
    private const int Gap = 8;

    private readonly List<Texture> _shots = [];
    private Studio _studio = null!;
    private HeadlessHost _host = null!;

    /// <summary>How many pictures stand in one row.</summary>
    protected virtual int Columns => 4;

    /// <summary>The height of a picture in pixels.</summary>
    protected virtual int Height => 960;

    /// <summary>How high the kept middle of each picture is, compared with its width.</summary>
    protected virtual float Shape => 16f / 9f;

    /// <summary>The pages that come of this: itself, or as many as there are things to show.</summary>
    public virtual IEnumerable<(string Name, Sheet Page)> Pages => [(GetType().Name.Replace("Sheet", ""), this)];

    protected abstract void Draw();

    /// <summary>Lets the scene run for a while.</summary>
    protected void Run(float seconds) => _host.Run(seconds);

    /// <summary>Lets monsters burst into cubes.</summary>
    protected void LoadBursts()
    {
        Fight.LoadBursts();
        // By then the first two cubes are gone.
        _host.Run(5f);
    }

    /// <summary>Runs one frame and takes its picture.</summary>
    protected void Shoot()
    {
        _host.Step();
        Texture shot = _studio.Shoot();
        int height = Math.Min((int)(shot.Width * Shape), shot.Height), row = shot.Width * 4;
        _shots.Add(new Texture(shot.Width, height, shot.Pixels[((shot.Height - height) / 2 * row)..((shot.Height + height) / 2 * row)]));
    }

    internal Texture Take(Studio studio)
    {
        _studio = studio;
        using (_host = new HeadlessHost())
        {
            Screen.SetResolution(Height * 9 / 16, Height);
            Draw();
        }
        return Arrange();
    }

    private Texture Arrange()
    {
        int width = _shots.Max(shot => shot.Width) + Gap, height = _shots.Max(shot => shot.Height) + Gap;
        int columns = Math.Min(Columns, _shots.Count), rows = (_shots.Count + columns - 1) / columns;
        Texture page = new(width * columns + Gap, height * rows + Gap);
        page.Pixels.AsSpan().Fill(255);
        for (int i = 0; i < _shots.Count; i++)
        {
            Texture shot = _shots[i];
            int left = Gap + i % columns * width, top = Gap + i / columns * height;
            for (int y = 0; y < shot.Height; y++)
            {
                shot.Pixels.AsSpan(y * shot.Width * 4, shot.Width * 4).CopyTo(page.Pixels.AsSpan(((top + y) * page.Width + left) * 4));
            }
        }
        return page;
    }
}
