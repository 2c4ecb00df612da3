namespace Velmora.Engine;

/// <summary>Those who want to hear of something. Listeners may come and go while it is being told.</summary>
public abstract class Listeners<T> where T : Delegate
{
    // Replaced at every change, so that a telling under way keeps its own list.
    private protected T[] All { get; private set; } = [];

    public void Add(T listener) => All = [.. All, listener];

    /// <summary>Takes a listener away, once if it was added several times; a stranger is fine.</summary>
    public void Remove(T listener)
    {
        int index = Array.IndexOf(All, listener);
        if (index >= 0)
        {
            All = [.. All[..index], .. All[(index + 1)..]];
        }
    }

    public void RemoveAll() => All = [];

    /// <summary>Whether a listener from the list being told has left since the telling began.</summary>
    private protected bool HasLeft(T[] told, T listener) => !ReferenceEquals(told, All) && Array.IndexOf(All, listener) < 0;

    private protected static void Complain(Exception failure, T listener) =>
        Log.Error(failure, $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} as a listener");
}

/// <summary>Something that happens, for others to hear of.</summary>
public sealed class Signal : Listeners<Action>
{
    public void Raise()
    {
        Action[] told = All;
        foreach (Action listener in told)
        {
            try
            {
                if (!HasLeft(told, listener))
                {
                    listener();
                }
            }
            catch (Exception failure)
            {
                Complain(failure, listener);
            }
        }
    }
}

/// <summary>Something that happens, with what there is to say about it.</summary>
public sealed class Signal<T> : Listeners<Action<T>>
{
    public void Raise(T what)
    {
        Action<T>[] told = All;
        foreach (Action<T> listener in told)
        {
            try
            {
                if (!HasLeft(told, listener))
                {
                    listener(what);
                }
            }
            catch (Exception failure)
            {
                Complain(failure, listener);
            }
        }
    }
}
