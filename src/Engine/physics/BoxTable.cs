using System.Numerics;
using System.Runtime.Intrinsics;

namespace Velmora.Engine;

/// <summary>Axis-aligned bounding boxes, tested eight at a time (SIMD): the broad phase before the exact tests.</summary>
internal sealed class BoxTable
{
    public const int PerRow = 8;

    // Far away and without size, so that an empty place meets nothing.
    private static readonly Bounds s_nowhere = new(new Vector3(1e30f), Vector3.Zero);

    private Row[] _rows = [];

    public int RowCount { get; private set; }

    public void Set(int index, Bounds box)
    {
        int row = index / PerRow;
        if (row >= RowCount)
        {
            RowCount = row + 1;
            if (row >= _rows.Length)
            {
                Array.Resize(ref _rows, Math.Max(RowCount, _rows.Length * 2));
            }
            _rows[row].Fill(s_nowhere);
        }
        _rows[row].Set(index % PerRow, box);
    }

    public void Empty(int index) => Set(index, s_nowhere);

    /// <summary>One bit for each box of the row that the ray meets within its length.</summary>
    public uint Crossed(int row, in RayLanes ray, float length) => _rows[row].Crossed(ray, length);

    /// <summary>One bit for each box of the row that the sphere meets.</summary>
    public uint Touched(int row, Vector3 center, float radius) => _rows[row].Touched(center, radius);

    /// <summary>A ray made ready for eight boxes at a time.</summary>
    public readonly struct RayLanes(Vector3 origin, Vector3 direction)
    {
        public readonly Vector256<float> OriginX = Vector256.Create(origin.X);
        public readonly Vector256<float> OriginY = Vector256.Create(origin.Y);
        public readonly Vector256<float> OriginZ = Vector256.Create(origin.Z);
        public readonly Vector256<float> PerX = Vector256.Create(Inverse(direction.X));
        public readonly Vector256<float> PerY = Vector256.Create(Inverse(direction.Y));
        public readonly Vector256<float> PerZ = Vector256.Create(Inverse(direction.Z));

        // Not infinity, since infinity times 0 is NaN.
        private static float Inverse(float value) => MathF.Abs(value) < 1e-12f ? 1e12f : 1f / value;
    }

    private struct Row
    {
        private Vector256<float> _minX, _minY, _minZ, _maxX, _maxY, _maxZ;

        public void Fill(Bounds box)
        {
            for (int i = 0; i < PerRow; i++)
            {
                Set(i, box);
            }
        }

        public void Set(int lane, Bounds box)
        {
            // Slightly enlarged, so that rounding hides nothing that the exact test would hit.
            Vector3 air = new Vector3(1e-4f) + Vector3.Abs(box.Center) * 1e-6f;
            (Vector3 min, Vector3 max) = (box.Min - air, box.Max + air);
            _minX = _minX.WithElement(lane, min.X);
            _minY = _minY.WithElement(lane, min.Y);
            _minZ = _minZ.WithElement(lane, min.Z);
            _maxX = _maxX.WithElement(lane, max.X);
            _maxY = _maxY.WithElement(lane, max.Y);
            _maxZ = _maxZ.WithElement(lane, max.Z);
        }

        public readonly uint Crossed(in RayLanes ray, float length)
        {
            Vector256<float> x1 = (_minX - ray.OriginX) * ray.PerX, x2 = (_maxX - ray.OriginX) * ray.PerX;
            Vector256<float> y1 = (_minY - ray.OriginY) * ray.PerY, y2 = (_maxY - ray.OriginY) * ray.PerY;
            Vector256<float> z1 = (_minZ - ray.OriginZ) * ray.PerZ, z2 = (_maxZ - ray.OriginZ) * ray.PerZ;
            Vector256<float> enter = Vector256.Max(Vector256.Max(Vector256.Min(x1, x2), Vector256.Min(y1, y2)), Vector256.Max(Vector256.Min(z1, z2), Vector256<float>.Zero));
            Vector256<float> leave = Vector256.Min(Vector256.Min(Vector256.Max(x1, x2), Vector256.Max(y1, y2)), Vector256.Min(Vector256.Max(z1, z2), Vector256.Create(length)));
            return Vector256.LessThanOrEqual(enter, leave).ExtractMostSignificantBits();
        }

        public readonly uint Touched(Vector3 center, float radius)
        {
            Vector256<float> x = Outside(_minX, _maxX, center.X), y = Outside(_minY, _maxY, center.Y), z = Outside(_minZ, _maxZ, center.Z);
            return Vector256.LessThanOrEqual(x * x + y * y + z * z, Vector256.Create(radius * radius)).ExtractMostSignificantBits();
        }

        private static Vector256<float> Outside(Vector256<float> min, Vector256<float> max, float value)
        {
            Vector256<float> at = Vector256.Create(value);
            return Vector256.Max(Vector256.Max(min - at, at - max), Vector256<float>.Zero);
        }
    }
}
