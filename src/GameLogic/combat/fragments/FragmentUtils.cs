using System.Diagnostics.CodeAnalysis;

namespace GameLogic.Combat;

public static class FragmentUtils
{
    /// <summary>Whether a parameter says nothing; the word "null" says nothing, too.</summary>
    public static bool IsNullOrEmpty([NotNullWhen(false)] string? value) => value is null or "" or "null";

    /// <summary>Whether the figure still is the unit with this id, alive. Figures serve one monster after the other.</summary>
    public static bool IsAlive(DynamicUnit? figure, string unitId) => figure != null && !figure.isDead && ReferenceEquals(UnitManager.Ins.GetUnitById(unitId), figure);
}
