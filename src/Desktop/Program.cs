using System.Globalization;

namespace Velmora.Desktop;

/// <summary>The game as a program of its own: a window, and the launch scene in it.</summary>
public static class Program
{
    public static void Main()
    {
        // Data is read and written the same way on every desktop, on worker threads as well.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
    }
}
