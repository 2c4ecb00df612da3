using System.Globalization;
using GameLogic.Client;
using Velmora.BasicLib.Store;

namespace Velmora.Robot;

/// <summary>Says to the game what a screen would say that is not there yet.</summary>
internal static class Signals
{
    public static void Send(Step step)
    {
        string name = step.Word("an event");
        VarStore payload = VarStore.CreateVarStore();
        while (!step.IsAtEnd)
        {
            Add(payload, step.Word("a cell"));
        }
        if (Enum.TryParse(name, out GameEventId gameEvent))
        {
            API.GameEvent.Send(gameEvent, payload);
        }
        else if (Enum.TryParse(name, out NetEventId netEvent))
        {
            API.NetEvent.SendAsync(netEvent, payload);
        }
        else
        {
            throw new Fault($"there is no event '{name}'");
        }
    }

    private static void Add(VarStore payload, string cell)
    {
        if (bool.TryParse(cell, out bool yes))
        {
            payload.AddBool(yes);
        }
        else if (int.TryParse(cell, CultureInfo.InvariantCulture, out int number))
        {
            payload.AddInt(number);
        }
        else if (cell.EndsWith('L') && long.TryParse(cell[..^1], CultureInfo.InvariantCulture, out long large))
        {
            payload.AddInt64(large);
        }
        else if (float.TryParse(cell, CultureInfo.InvariantCulture, out float real))
        {
            payload.AddFloat(real);
        }
        else
        {
            payload.AddString(cell);
        }
    }
}
