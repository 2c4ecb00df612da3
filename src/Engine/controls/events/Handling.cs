namespace Velmora.Engine;

/// <summary>Finds the handlers of an event and calls them. An exception in one is logged and does not stop the others.</summary>
internal static class Handling
{
    /// <summary>The nearest element, from here upward, on which somebody handles such events; null when there is none.</summary>
    public static SceneObject? Nearest<T>(SceneObject? from) where T : class
    {
        for (SceneObject? at = from; at != null; at = Above(at))
        {
            foreach (Component component in at.AllComponents)
            {
                if (component is T && component.IsActiveAndEnabled)
                {
                    return at;
                }
            }
        }
        return null;
    }

    /// <summary>The nearest element, from here upward, on which somebody not only handles such events but wants this one.</summary>
    public static SceneObject? Taker<T>(SceneObject? from, PointerEvent e, Func<T, PointerEvent, bool> takes) where T : class
    {
        for (SceneObject? at = from; at != null; at = Above(at))
        {
            foreach (Component component in at.AllComponents)
            {
                if (component is T handler && component.IsActiveAndEnabled && takes(handler, e))
                {
                    return at;
                }
            }
        }
        return null;
    }

    /// <summary>Sends the event to the nearest element that handles it, and returns that element.</summary>
    public static SceneObject? Send<THandler, T>(SceneObject? from, T what, Action<THandler, T> tell) where THandler : class
    {
        SceneObject? nearest = Nearest<THandler>(from);
        SendTo(nearest, what, tell);
        return nearest;
    }

    /// <summary>Calls the handlers on this element only. They may destroy it, or each other.</summary>
    public static void SendTo<THandler, T>(SceneObject? target, T what, Action<THandler, T> tell) where THandler : class
    {
        if (target == null)
        {
            return;
        }
        using Scratch<Component> handlers = Scratch<Component>.Take();
        foreach (Component component in target.AllComponents)
        {
            if (component is THandler)
            {
                handlers.Items.Add(component);
            }
        }
        foreach (Component component in handlers.Items)
        {
            if (component.IsActiveAndEnabled)
            {
                try
                {
                    tell((THandler)(object)component, what);
                }
                catch (Exception failure)
                {
                    Log.Error(failure, $"{component.GetType().Name} on '{component.Name}'");
                }
            }
        }
    }

    public static SceneObject? Above(SceneObject element)
    {
        Transform? parent = element.Transform.Parent;
        return parent == null ? null : parent.SceneObject;
    }

    public static bool IsAtOrAbove(SceneObject element, SceneObject? other)
    {
        for (SceneObject? at = other; at != null; at = Above(at))
        {
            if (at == element)
            {
                return true;
            }
        }
        return false;
    }
}
