using System.Runtime.ExceptionServices;

namespace Velmora.BasicLib.Utils;

public static class Steps
{
    /// <summary>Takes every step, whatever one of them throws. The first failure reaches the caller in the end.</summary>
    public static void TakeAll(params ReadOnlySpan<Action> steps)
    {
        ExceptionDispatchInfo? first = null;
        foreach (Action step in steps)
        {
            try
            {
                step();
            }
            catch (Exception failure)
            {
                first ??= ExceptionDispatchInfo.Capture(failure);
            }
        }
        first?.Throw();
    }
}
