using System.Numerics;
using Velmora.BasicLib.Singleton;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>Plays sounds at places of the world.</summary>
internal sealed class Sounds : SinglerMono<Sounds>
{
    private AudioSource _source = null!;

    public override void OnInit()
    {
        _source = SceneObject.AddComponent<AudioSource>();
        (_source.PanLevel, _source.MinDistance) = (1f, 18f);
    }

    public void Play(string sound, Vector3 place)
    {
        // What already plays keeps the place at which it began.
        Transform.Position = place;
        _source.PlayOneShot(Resources.Load<AudioClip>(sound));
    }
}
