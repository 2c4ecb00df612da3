/*
 * Holds the states a grid cell can have and the box of a room, whose half-open bounds serve the
 * overlap test, the listing of its cells and the centre that hallways run between.
 */
using System.Numerics;

namespace GameLogic.Client;

public partial class Generator3D
{
    public enum CellType
    {
        None,
        Room,
        Hallway,
        Stairs,
    }

    public class Room(Vector3Int location, Vector3Int size)
    {
        /// <summary>The first cell, and the one beyond the far corner.</summary>
        public (Vector3Int min, Vector3Int max) bounds { get; } = (location, location + size);

        internal Vector3 Center => ((Vector3)bounds.min + bounds.max) / 2f;

        /// <summary>
        /// Each box must begin before the other ends on all three axes. The comparison is strict,
        /// so boxes that only touch do not intersect: 0 to 3 and 3 to 5 fail at 3 &lt; 3.
        /// </summary>
        public static bool Intersect(Room a, Room b) => Begins(a.bounds.min, b.bounds.max) && Begins(b.bounds.min, a.bounds.max);

        private static bool Begins(Vector3Int min, Vector3Int max) => min.X < max.X && min.Y < max.Y && min.Z < max.Z;

        internal IEnumerable<Vector3Int> Cells() =>
            from x in Enumerable.Range(bounds.min.X, bounds.max.X - bounds.min.X)
            from y in Enumerable.Range(bounds.min.Y, bounds.max.Y - bounds.min.Y)
            from z in Enumerable.Range(bounds.min.Z, bounds.max.Z - bounds.min.Z)
            select new Vector3Int(x, y, z);
    }
}
