using System.Runtime.InteropServices;
using Velmora.Engine;

namespace Velmora.Backend;

/// <summary>The servers without a game. Those who start one here name them in VELMORA_SERVER.</summary>
internal static class Program
{
    private static void Main(string[] arguments)
    {
        using UpdateServer server = Servers.Start(arguments is [string port] ? int.Parse(port) : 0);
        Servers.Game!.Open(GameContent.Packaged());
        Log.Info($"{Servers.Variable}={server.Address}");

        // Until somebody ends the process.
        using ManualResetEventSlim end = new();
        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end.Set();
        }
        using PosixSignalRegistration interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using PosixSignalRegistration terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        end.Wait();
    }
}
