using Xunit;

namespace Velmora.BasicLib.Tests;

public class EventDispatcherTests
{
    private readonly List<string> _told = [];

    private void First(VarStore varStore) => _told.Add($"first {varStore.GetInt()}");

    private void Second(VarStore varStore) => _told.Add($"second {varStore.GetInt()}");

    private static VarStore Payload(int number) => VarStore.CreateVarStore().AddInt(number);

    [Fact]
    public void Every_handler_reads_the_payload_from_its_start()
    {
        using HeadlessHost host = new();
        EventDispatcher events = new();
        events.AddEventListener(1, First);
        events.AddEventListener(1, Second);
        VarStore payload = Payload(7), unheard = Payload(8);
        Assert.True(events.DispatchEvent(1, payload));
        Assert.False(events.DispatchEvent(2, unheard));
        Assert.Equal(["first 7", "second 7"], _told);
        Assert.True(payload.destroied && unheard.destroied);
    }

    [Fact]
    public void Changes_made_by_a_handler_count_from_the_next_event_on()
    {
        using HeadlessHost host = new();
        EventDispatcher events = new();
        events.AddEventListener(1, Once);
        events.AddEventListener(1, First);
        events.DispatchEvent(1, Payload(1));
        Assert.Equal(["first 1"], _told);
        events.DispatchEvent(1, Payload(2));
        Assert.Equal(["first 1", "second 2"], _told);

        void Once(VarStore varStore)
        {
            events.RemoveEventListener(1, Once);
            events.RemoveEventListener(1, First);
            events.AddEventListener(1, Second);
        }
    }

    [Fact]
    public void A_handler_is_registered_once_and_its_id_stays_known_without_it()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        EventDispatcher events = new();
        events.AddEventListener(1, First);
        events.AddEventListener(1, First);
        Assert.Equal(["Warning: EventDispatcher::AddEventListener type = 1 already existing!"], log.Take());
        events.RemoveEventListener(1, First);
        Assert.True(events.HasEventListener(1) && events.DispatchEvent(1, null));
        Assert.Empty(_told);
        events.Destroy();
        Assert.False(events.HasEventListener(1));
    }

    [Fact]
    public void What_a_handler_throws_reaches_the_sender()
    {
        using HeadlessHost host = new();
        EventDispatcher events = new();
        events.AddEventListener(1, _ => throw new InvalidOperationException("no"));
        events.AddEventListener(1, First);
        Assert.Throws<InvalidOperationException>(() => events.DispatchEvent(1, Payload(1)));
        Assert.Empty(_told);
    }

    [Fact]
    public void Queued_events_come_in_the_next_frame_once_an_id()
    {
        using HeadlessHost host = new();
        EventDispatcherAsync events = new();
        events.AddEventListener(1, First);
        events.AddEventListener(2, varStore =>
        {
            Second(varStore);
            events.DispatchEventAsync(1, Payload(9));
        });
        events.DispatchEventAsync(2, Payload(1));
        events.DispatchEventAsync(2, Payload(2));
        Assert.Empty(_told);
        host.Step();
        Assert.Equal(["second 1", "first 9"], _told);
        Assert.Equal("please use DispatchEventAsync instead.", Assert.Throws<NotSupportedException>(() => events.DispatchEvent(1, null)).Message);
    }

    [Fact]
    public void A_handler_that_throws_does_not_keep_back_the_queued_events()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        EventDispatcherAsync events = new();
        events.AddEventListener(1, _ => throw new InvalidOperationException("no"));
        events.AddEventListener(2, Second);
        events.DispatchEventAsync(1, null);
        events.DispatchEventAsync(2, Payload(1));
        host.Step();
        host.Step();
        Assert.Equal(["second 1"], _told);
        Assert.Single(log.Take());
    }

    [Fact]
    public void Events_that_raise_themselves_do_not_hold_up_the_frame()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        EventDispatcherAsync events = new();
        int told = 0;
        events.AddEventListener(1, _ =>
        {
            told++;
            events.DispatchEventAsync(1, null);
        });
        events.DispatchEventAsync(1, null);
        host.Step();
        Assert.Equal(10000, told);
        Assert.Contains("too many events in one frame", Assert.Single(log.Take()));
        host.Step();
        Assert.Equal(20000, told);
    }
}
