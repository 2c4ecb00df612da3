namespace Velmora.Content.Sounds;

/// <summary>Several things that sound together whenever the instrument is played: a string and the nail on it, a drum's skin and its wood.</summary>
internal sealed class Instrument : Maker
{
    private readonly List<Layer> _layers = [];

    public Instrument(Node node)
    {
        foreach (Node child in node.Children)
        {
            if (Simple(child) is not { } maker)
            {
                child.Report($"An instrument cannot be made of '{child.Name}'.");
            }
            else
            {
                double shift = child.Read("shift", 0.0), volume = child.Read("volume", 0.0) - LoudnessOf(maker, shift);
                _layers.Add(new Layer(maker, child.Read("delay", 0.0), shift, Decibels.ToFactor(volume)));
                child.ReportUnread();
            }
        }
        node.ReportUnread();
    }

    public override float[] Play(Note note, Random chance)
    {
        float[] all = [];
        foreach (Layer layer in _layers)
        {
            float[] sound = layer.Maker.Play(note with { Pitch = Note.Shift(note.Pitch, layer.Shift) }, chance);
            int start = (int)(layer.Delay * Tape.Rate);
            Array.Resize(ref all, Math.Max(all.Length, start + sound.Length));
            for (int i = 0; i < sound.Length; i++)
            {
                all[start + i] += (float)layer.Volume * sound[i];
            }
        }
        return all;
    }

    /// <summary>Volumes say how loud the layers are to the ear, so each is heard once by itself.</summary>
    private static double LoudnessOf(Maker maker, double shift)
    {
        Tape tape = new();
        float[] sound = maker.Play(new Note(0, 0.3, Note.Shift(261.6, shift), 0.7), new Random(1));
        tape.Add(sound, sound, 0);
        return Loudness.Of(tape);
    }

    private readonly record struct Layer(Maker Maker, double Delay, double Shift, double Volume);
}
