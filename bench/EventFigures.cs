namespace Velmora.Bench;

/// <summary>What it costs to tell the game something.</summary>
internal sealed class EventFigures : Figures
{
    private const int Events = 1_000_000;
    private const int Sends = 100_000;
    private const int SendsPerFrame = 5_000;

    private enum Id
    {
        Hit,
    }

    private long _sum;

    public override void Measure()
    {
        using HeadlessHost host = new();
        EventDispatcher dispatcher = new();
        dispatcher.AddEventListener(1, Read);
        Print("1 million events: build, send, read", "bytes allocated by an event", Events, () =>
        {
            for (int i = 0; i < Events; i++)
            {
                dispatcher.DispatchEvent(1, Payload(i));
            }
        });

        ObjectEventAsync<Id> bus = Singler<ObjectEventAsync<Id>>.Ins;
        bus.Add(Id.Hit, Read);
        Print("100,000 sends on the queued bus", "bytes allocated by a queued send", Sends, () =>
        {
            for (int frame = 0; frame < Sends / SendsPerFrame; frame++)
            {
                for (int i = 0; i < SendsPerFrame; i++)
                {
                    bus.SendAsync(Id.Hit, Payload(i));
                }
                bus.Update();
            }
        });
    }

    private static VarStore Payload(int number) => VarStore.CreateVarStore().AddInt(number).AddInt64(number).AddString("unit").AddFloat(0.5f);

    private void Read(VarStore varStore) => _sum += varStore.GetInt() + varStore.GetInt64() + varStore.GetString().Length + (long)varStore.GetFloat();

    private static void Print(string name, string allocated, int events, Action work)
    {
        Print(name, Median(5, work));
        long before = GC.GetAllocatedBytesForCurrentThread();
        work();
        Print(allocated, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)events, "bytes");
    }
}
