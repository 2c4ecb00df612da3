using Velmora.Content.Sounds;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Every sound as a picture: its swings above, the tones in it below, with its length, its peak and how loud it is.</summary>
internal sealed class SoundsSheet : Sheet
{
    private const float RowHeight = 184f;
    private const int PerRow = 3;
    private const int RowsPerPage = 9;
    private const float Long = 20f;

    protected override int Height => 1920;

    protected override void Draw()
    {
        AudioClip[] clips = Resources.LoadAll<AudioClip>("sounds");
        AudioClip[][] rows = [.. clips.Where(IsLong).Chunk(1), .. clips.Where(clip => !IsLong(clip)).Chunk(PerRow)];
        foreach (AudioClip[][] page in rows.Chunk(RowsPerPage))
        {
            Paper paper = new();
            foreach (AudioClip[] row in page)
            {
                Draw(paper.Row(RowHeight), row, IsLong(row[0]) ? 1008f : 328f);
            }
            Shoot();
            EngineObject.DestroyNow(SceneObject.Find("paper"));
            EngineObject.DestroyNow(SceneObject.Find("camera"));
        }
    }

    private static bool IsLong(AudioClip clip) => clip.Seconds > Long;

    private static void Draw(Transform row, AudioClip[] clips, float width)
    {
        foreach ((int i, AudioClip clip) in clips.Index())
        {
            Tape tape = Tape.Of(clip)[0];
            float left = i * (width + 12f), peak = 20f * MathF.Log10(tape.Left.Concat(tape.Right).Max(MathF.Abs));
            Paper.Write<Text>(row, left, 0f, width, 28f, clip.Name, 20f).IsBold = true;
            string facts = $"{clip.Seconds:0.00} s  {peak:0} dB  {(IsLong(clip) ? Loudness.Of(tape) : Loudness.OfLoudest(tape)):0} LUFS";
            Paper.Write<Text>(row, left, 0f, width, 28f, facts, 18f, Paper.Dim).Alignment = Align.Right;
            Paper.Add<RawImage>(row, left, 32f, width, RowHeight - 36f).Texture = SoundPicture.Draw(tape, (int)width, (int)RowHeight - 36);
        }
    }
}
