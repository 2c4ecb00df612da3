[assembly: HotPatch(typeof(Velmora.Bench.ScriptFigures))]

namespace Velmora.Bench;

/// <summary>What it costs that scripts can replace methods, and what calls between the game and its scripts cost.</summary>
internal sealed class ScriptFigures : Figures
{
    private const int Calls = 200_000;
    private const int ManyCalls = 100_000_000;

    private int _sum;

    public override void Measure()
    {
        using HeadlessHost host = new();
        Print("a call of a small method", Median(5, CallWithoutSlot) * 1e6 / ManyCalls, "ns");
        Print("a call of a small method with an empty hot-patch slot", Median(5, CallWithSlot) * 1e6 / ManyCalls, "ns");

        using LuaMachine machine = new(static _ => null);
        machine.Run("function FromGame(number) return number + 1 end function ToGame(game, calls) for i = 1, calls do game:Patched(i) end end", "Bench");
        LuaFunction toGame = (LuaFunction)machine.Run("return ToGame", "Bench")[0]!;
        LuaFunction fromGame = (LuaFunction)machine.Run("return FromGame", "Bench")[0]!;
        Print("200,000 calls from a script to the game", Median(5, () => toGame.Call(this, Calls)));
        Print("200,000 calls from the game to a script", Median(5, () =>
        {
            for (int i = 0; i < Calls; i++)
            {
                fromGame.Call(i);
            }
        }));
        machine.Run("hotfix('Velmora.Bench.ScriptFigures', 'Patched', function(self, number) return number end)", "Bench");
        Print("200,000 calls of a method that a script replaces", Median(5, () =>
        {
            for (int i = 0; i < Calls; i++)
            {
                Patched(i);
            }
        }));
    }

    private int Patched(int number) => _sum += number;

    private int WithSlot(int number) => _sum ^= number;

    [NoHotPatch]
    private int WithoutSlot(int number) => _sum ^= number;

    private void CallWithSlot()
    {
        for (int i = 0; i < ManyCalls; i++)
        {
            WithSlot(i);
        }
    }

    private void CallWithoutSlot()
    {
        for (int i = 0; i < ManyCalls; i++)
        {
            WithoutSlot(i);
        }
    }
}
