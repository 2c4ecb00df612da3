namespace Velmora.BasicLib.Utils;

/// <summary>Null tests that also hold for a destroyed engine object behind a plain <see cref="object"/>.</summary>
public static class SafeHelper
{
    public static bool IsObjectNull(object? oObject) => oObject is null || oObject.Equals(null);

    public static bool IsObjectNotNull(object? oObject) => !IsObjectNull(oObject);

    public static bool IsTargetValid(object? oFuncTarget) => !IsObjectNull(oFuncTarget);
}
