namespace GameLogic.Combat;

public partial class UnitManager
{
    /// <summary>Holds everybody's tree until <see cref="UnPause"/>, also the trees that would start meanwhile.</summary>
    public void Pause() => throw new NotImplementedException();

    public void UnPause() => throw new NotImplementedException();
}
