namespace GameLogic.Client;

/// <summary>What a cell of the fight map is. Of two types written to one cell the higher value stays.</summary>
public enum CellType
{
    None = 0,
    Side = 50,
    StartSide = 60,
    EndSide = 60,
    Hallway = 100,
    Start = 1000,
    End = 1001,
    Room = 1002,
}
