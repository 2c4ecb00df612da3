namespace GameLogic.Client;

/// <summary>Plays a sound on the tree's object.</summary>
public class PlayAudio : ActionTask
{
    [RowOf(typeof(SoundInfo))]
    public int soundId { get; set; }

    protected override void OnStart()
    {
        if (soundId >= 1)
        {
            API.Sound.PlayObjectAudio(soundId, SceneObject, autoChangeVolume: false);
        }
    }
}
