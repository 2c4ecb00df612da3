namespace GameLogic.Client;

/// <summary>How a floor square looks. Squares borrow it while they are near the player.</summary>
public class TileObjWarp : ObjectWarp;
