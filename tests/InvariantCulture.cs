using System.Globalization;
using System.Runtime.CompilerServices;

namespace Velmora;

/// <summary>Whatever language the machine speaks, tests read and write numbers as the game does.</summary>
internal static class InvariantCulture
{
    [ModuleInitializer]
    internal static void Begin() =>
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
}
