using System.Numerics;

namespace GameLogic.Screens;

/// <summary>A list of items to look at: a few stand in the middle of its ground, many can be scrolled.</summary>
internal static class BoxList
{
    /// <param name="empty">Says that there is nothing.</param>
    /// <param name="ground">Where the list lies; it has the same middle.</param>
    public static void Show<T>(SharpLoopVerticalRect list, CText? empty, RectTransform ground, IReadOnlyCollection<T> items)
    {
        UGUIUtility.SetActive(empty, items.Count == 0);
        GridLayout grid = list.Content!.SceneObject.GetComponent<GridLayout>()!;
        int rows = (items.Count + grid.ConstraintCount - 1) / grid.ConstraintCount;
        float height = rows * (grid.CellSize.Y + grid.Spacing.Y) - grid.Spacing.Y;
        RectTransform place = (RectTransform)list.Transform;
        place.Size = new Vector2(place.Size.X, Math.Clamp(height, 0f, ground.Size.Y - 40f));
        list.SetObjectsToFill(items.ToArray());
        list.RefreshCells(true);
    }
}
