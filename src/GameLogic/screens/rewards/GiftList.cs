using System.Numerics;

namespace GameLogic.Screens;

/// <summary>What both rewards do with their items: a few lie in the middle of their ground, many are scrolled.</summary>
internal static class GiftList
{
    /// <param name="empty">Says that there is nothing.</param>
    /// <param name="ground">Where the list lies; it has the same middle.</param>
    public static void Show(SharpLoopVerticalRect list, CText? empty, RectTransform ground, List<CItem> items)
    {
        UGUIUtility.SetActive(empty, items.Count == 0);
        GridLayout grid = list.Content!.SceneObject.GetComponent<GridLayout>()!;
        int rows = (items.Count + grid.ConstraintCount - 1) / grid.ConstraintCount;
        float height = rows * (grid.CellSize.Y + grid.Spacing.Y) - grid.Spacing.Y;
        RectTransform place = (RectTransform)list.Transform;
        place.Size = new Vector2(place.Size.X, Math.Clamp(height, 0f, ground.Size.Y - 40f));
        list.SetObjectsToFill(items);
        list.RefreshCells(true);
    }
}
