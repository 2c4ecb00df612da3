using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>One figure from all sides, and then each of its clips at several moments.</summary>
internal sealed class FiguresSheet : Sheet
{
    private readonly string _key;

    public FiguresSheet() : this("")
    {
    }

    private FiguresSheet(string key) => _key = key;

    public override IEnumerable<(string Name, Sheet Page)> Pages
    {
        get
        {
            using HeadlessHost host = new();
            return [.. Figures.Keys.Select(key => ("figures/" + key[(key.LastIndexOf('/') + 1)..], (Sheet)new FiguresSheet(key)))];
        }
    }

    protected override int Columns => 6;

    protected override int Height => 640;

    protected override float Shape => 1.2f;

    protected override void Draw()
    {
        Theatre.Build(66, figures: 0);
        SceneObject figure = Figures.Place(_key, 0f);
        float reach = Figures.Reach(figure);
        Figures.Look(reach, 12f);
        foreach (float turn in (ReadOnlySpan<float>)[0f, 35f, 90f, 180f, -35f])
        {
            Figures.Turn(figure, turn);
            Shoot();
        }
        // As the game sees it.
        Figures.Look(reach * 1.2f, 42f);
        Figures.Turn(figure, 25f);
        Shoot();

        Figures.Look(reach * 1.1f, 14f);
        Figures.Turn(figure, 42f);
        AnimationPlayer player = figure.GetComponent<AnimationPlayer>()!;
        foreach (Clip clip in figure.GetComponent<FigureRenderer>()!.Model!.Clips)
        {
            AnimationState state = player.GetState(clip.Name)!;
            state.Speed = 0f;
            player.Play(clip.Name);
            for (int moment = 0; moment < Columns; moment++)
            {
                state.NormalizedTime = (moment + 0.5f) / Columns;
                Shoot();
            }
        }
    }
}
