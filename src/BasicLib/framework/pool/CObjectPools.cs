namespace Velmora.BasicLib.Pool;

/// <summary>The test that keeps an object from being given back twice.</summary>
internal static class CObjectPools
{
    /// <summary>Whether the pool must refuse the element. Only editor runs look further than the object that came back last.</summary>
    public static bool CheckExist<T>(Stack<T> idle, T? element) where T : class
    {
        // A pooled component that was destroyed while in use equals null.
        if (element is null || element.Equals(null))
        {
            return Refuse("CObjectPools::CheckExist element = ");
        }
        if (idle.TryPeek(out T? last) && ReferenceEquals(last, element))
        {
            return Refuse($"Internal error. Trying to destroy object that is already released to pool. on peek. element = {element}");
        }
        if (Define.IsEditor && idle.Contains(element, ReferenceEqualityComparer.Instance))
        {
            return Refuse($"Internal error. Trying to destroy object that is already released to pool. element = {element}");
        }
        return false;
    }

    /// <summary>Says why an element is not taken back; editor runs fail. Always true.</summary>
    public static bool Refuse(string reason)
    {
        if (Define.IsEditor)
        {
            throw new InvalidOperationException(reason);
        }
        LogUtils.Error(reason);
        return true;
    }
}
