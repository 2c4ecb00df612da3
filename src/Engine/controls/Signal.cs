namespace Velmora.Engine;

/// <summary>The listeners of any event.</summary>
public abstract class Listeners
{
    public abstract void RemoveAll();
}

/// <summary>The listeners of an event. They may be added and removed while it is being raised.</summary>
public abstract class Listeners<T> : Listeners where T : Delegate
{
    // Copied at every change, so that an event that is being raised keeps its own list.
    private protected T[] All { get; private set; } = [];

    public void Add(T listener) => All = [.. All, listener];

    /// <summary>Removes a listener, once if it was added several times. Unknown ones are ignored.</summary>
    public void Remove(T listener)
    {
        int index = Array.IndexOf(All, listener);
        if (index >= 0)
        {
            All = [.. All[..index], .. All[(index + 1)..]];
        }
    }

    public override void RemoveAll() => All = [];

    /// <summary>Whether a listener was removed since the event began to be raised.</summary>
    private protected bool HasLeft(T[] told, T listener) => !ReferenceEquals(told, All) && Array.IndexOf(All, listener) < 0;

    private protected static void Complain(Exception failure, T listener) =>
        Log.Error(failure, $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} as a listener");
}

/// <summary>An event without a value.</summary>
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

/// <summary>An event with a value.</summary>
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
