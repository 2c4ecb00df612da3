namespace GameLogic.Combat;

// The server inside the game judges areas by the places that it is told here.
public partial class UnitManager
{
    private readonly DynamicMovePrevCache m_dynamicPrevCache = new();

    /// <summary>Begins to tell the server once a second who has moved.</summary>
    public void Start() => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    /// <summary>Tells the server at once where the unit is, when that has changed.</summary>
    public void ForceUpdatePos(DynamicUnit unit) => throw new NotImplementedException();

    /// <summary>Tells the server at once of all units that have moved since it was last told, so that it judges a blow by where they are.</summary>
    public void UpdatePoses() => throw new NotImplementedException();
}
