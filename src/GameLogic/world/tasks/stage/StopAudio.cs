namespace GameLogic.Client;

/// <summary>Ends the sound on the tree's object.</summary>
public class StopAudio : ActionTask
{
    protected override void OnStart() => API.Sound.StopObjectAudio(SceneObject);
}
