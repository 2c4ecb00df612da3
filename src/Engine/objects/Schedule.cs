using System.Reflection;

namespace Velmora.Engine;

/// <summary>Calls into game code: whatever it throws is logged with its owner and goes no further.</summary>
internal static class Callback
{
    public static void Run(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception failure)
        {
            Report(component, failure);
        }
    }

    public static void Report(Component component, Exception failure) => Log.Error(failure, $"{component.GetType().Name} on '{component.Name}'");
}

/// <summary>Who is called in which phase of the frame, in order of creation.</summary>
internal static class Schedule
{
    private static readonly List<Component> s_starting = [];
    private static readonly Phase s_update = new("Update", Component.Calls.Update);
    private static readonly Phase s_fixedUpdate = new("FixedUpdate", Component.Calls.FixedUpdate);
    private static readonly Phase s_lateUpdate = new("LateUpdate", Component.Calls.LateUpdate);
    private static readonly Phase s_gui = new("OnGui", Component.Calls.Gui);
    private static readonly Phase s_quit = new("OnApplicationQuit", Component.Calls.Quit);
    private static readonly Phase s_pause = new("OnApplicationPause", Component.Calls.Pause);
    private static readonly Phase[] s_phases = [s_update, s_fixedUpdate, s_lateUpdate, s_gui, s_quit, s_pause];

    public static void Add(Component component)
    {
        foreach (Phase phase in s_phases)
        {
            phase.Add(component);
        }
    }

    public static void AddStart(Component component) => s_starting.Add(component);

    public static void Remove(Component component)
    {
        foreach (Phase phase in s_phases)
        {
            phase.Remove(component);
        }
    }

    public static void RunStarts()
    {
        for (int i = 0; i < s_starting.Count; i++)
        {
            s_starting[i].Begin();
        }
        s_starting.Clear();
    }

    public static void RunUpdates() => s_update.Run(onlyStarted: true);

    public static void RunFixedUpdates() => s_fixedUpdate.Run(onlyStarted: true);

    public static void RunLateUpdates() => s_lateUpdate.Run(onlyStarted: true);

    public static void RunGui() => s_gui.Run(onlyStarted: true);

    public static void RunQuit() => s_quit.Run(onlyStarted: false);

    public static void RunPause() => s_pause.Run(onlyStarted: false);

    private sealed class Phase(string callback, Action<Component> call)
    {
        private readonly List<Component?> _members = [];
        private readonly Dictionary<Type, bool> _takesPart = [];
        private int _running;
        private bool _hasGaps;

        public void Add(Component component)
        {
            Type type = component.GetType();
            if (!_takesPart.TryGetValue(type, out bool takesPart))
            {
                _takesPart[type] = takesPart = type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic).Any(method =>
                    method.Name == callback && method.DeclaringType != typeof(Component) && method.GetBaseDefinition().DeclaringType == typeof(Component));
            }
            if (takesPart)
            {
                _members.Add(component);
            }
        }

        public void Remove(Component component)
        {
            if (!_takesPart.GetValueOrDefault(component.GetType()))
            {
                return;
            }
            int index = _members.FindLastIndex(member => ReferenceEquals(member, component));
            if (index >= 0)
            {
                _members[index] = null;
                _hasGaps = true;
            }
        }

        public void Run(bool onlyStarted)
        {
            _running++;
            int count = _members.Count;
            for (int i = 0; i < count; i++)
            {
                if (_members[i] is { IsActiveAndEnabled: true } member && (member.IsStarted || !onlyStarted))
                {
                    Callback.Run(member, call);
                }
            }
            if (--_running == 0 && _hasGaps)
            {
                _members.RemoveAll(static member => member is null);
                _hasGaps = false;
            }
        }
    }
}
