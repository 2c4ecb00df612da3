namespace Velmora.Engine;

/// <summary>
/// Makes the floor that figures walk on from all box colliders on the layer "Tile" whose top is at height 0. It does so by
/// itself when its scene begins; a scene that changes its tiles builds again.
/// </summary>
public sealed class NavigationSurface : Component
{
    // No more than rounding needs: just below the floor there may be ground that only takes taps.
    private const float Tolerance = 0.05f;

    private Floor? _floor;

    public void Build()
    {
        List<Rect> tiles = [];
        foreach (Collider collider in Physics.Colliders)
        {
            if (collider is BoxCollider && collider.SceneObject.Layer == Layers.Tile)
            {
                Bounds box = collider.TakePlace();
                if (MathF.Abs(box.Max.Y) < Tolerance)
                {
                    tiles.Add(Rect.FromMinMax(Navigation.OnFloor(box.Min), Navigation.OnFloor(box.Max)));
                }
            }
        }
        _floor = FloorPlan.Draw(tiles);
        Navigation.Use(_floor);
    }

    /// <summary>Takes the floor away. Who walks on it stands still until there is another one.</summary>
    public void RemoveData()
    {
        if (_floor is not null && _floor == Navigation.Floor)
        {
            Navigation.Use(null);
        }
        _floor = null;
    }

    protected override void Start()
    {
        if (_floor is null)
        {
            Build();
        }
    }

    protected override void OnDestroy() => RemoveData();
}
