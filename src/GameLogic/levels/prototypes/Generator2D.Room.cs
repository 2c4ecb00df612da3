namespace GameLogic.Client;

public partial class Generator2D
{
    public enum CellType
    {
        None,
        Start,
        End,
        Room,
        Hallway,
        Side,
    }

    public class Room(Vector2Int location, Vector2Int size)
    {
        /// <summary>In whole cells.</summary>
        public Rect bounds { get; } = new(location.X, location.Y, size.X, size.Y);

        /// <summary>Whether there is no free cell between the two, not even across a corner.</summary>
        public static bool Intersect(Room a, Room b) => Grow(a.bounds).Overlaps(Grow(b.bounds));

        private static Rect Grow(Rect bounds) => bounds with { Width = bounds.Width + 1f, Height = bounds.Height + 1f };
    }

    /// <summary>Puts the room whose centre is nearer to the first cell in front.</summary>
    public static int OnSortRoom(Room a, Room b) => a.bounds.Center.LengthSquared().CompareTo(b.bounds.Center.LengthSquared());
}
