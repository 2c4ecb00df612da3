using Xunit;

namespace Velmora.BasicLib.Tests;

public class EventBusTests
{
    private enum Id
    {
        Ask,
        Answer,
    }

    private readonly List<string> _told = [];

    private void First(VarStore varStore) => _told.Add($"first {varStore.GetInt()}");

    private void Second(VarStore varStore) => _told.Add($"second {varStore.GetInt()}");

    private static VarStore Payload(int number) => VarStore.CreateVarStore().AddInt(number);

    private static void Fail(VarStore varStore) => throw new InvalidOperationException("no");

    [Fact]
    public void A_send_reaches_every_handler_though_one_fails()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        ObjectEvent<Id> bus = Singler<ObjectEvent<Id>>.Ins;
        bus.Add(Id.Ask, First);
        bus.Add(Id.Ask, Fail);
        bus.Add(Id.Ask, Second);
        bus.Add(Id.Ask, Second);
        VarStore payload = Payload(7), unheard = Payload(8);
        bus.Send(Id.Ask, payload);
        bus.Send(Id.Answer, unheard);
        Assert.Equal(["first 7", "second 7", "second 7"], _told);
        Assert.True(payload.destroied && unheard.destroied);
        string line = Assert.Single(log.Take());
        Assert.StartsWith("Error: ObjectListenerEvent::Send no EventID = Ask [   at ", line);
        Assert.EndsWith("]", line);
    }

    [Fact]
    public void An_event_cannot_send_itself()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        ObjectEvent<Id> bus = new();
        bus.Add(Id.Ask, First);
        bus.Add(Id.Ask, _ => bus.Send(Id.Ask, Payload(2)));
        bus.Send(Id.Ask, Payload(1));
        bus.Remove(Id.Ask, First);
        Assert.Equal(["first 1"], _told);
        Assert.Equal(["Error: ObjectEvent::Send the same eventId = Ask cause an endless loop!"], log.Take());
    }

    [Fact]
    public void Queued_sends_come_in_order_with_their_answers_in_one_frame()
    {
        using HeadlessHost host = new();
        ObjectEventAsync<Id> bus = Singler<ObjectEventAsync<Id>>.Ins;
        bus.SendAsync(Id.Ask, Payload(0));
        bus.Add(Id.Ask, First);
        bus.Add(Id.Ask, First);
        bus.Add(Id.Ask, varStore => bus.SendAsync(Id.Answer, Payload(varStore.GetInt() * 10)));
        bus.Add(Id.Answer, Second);
        bus.SendAsync(Id.Ask, Payload(1));
        bus.SendAsync(Id.Ask, Payload(2));
        Assert.Empty(_told);
        host.Step();
        Assert.Equal(["first 1", "first 2", "second 10", "second 20"], _told);
    }

    [Fact]
    public void A_send_whose_last_handler_has_gone_is_skipped()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        ObjectEventAsync<Id> bus = Singler<ObjectEventAsync<Id>>.Ins;
        bus.Add(Id.Ask, First);
        bus.Add(Id.Answer, Fail);
        bus.Add(Id.Answer, Second);
        VarStore late = Payload(1), unheard = Payload(3);
        bus.SendAsync(Id.Ask, late);
        bus.SendAsync(Id.Answer, Payload(2));
        bus.Remove(Id.Ask, First);
        bus.SendAsync(Id.Ask, unheard);
        Assert.Equal((false, true), (late.destroied, unheard.destroied));
        host.Step();
        Assert.True(late.destroied);
        Assert.Equal(["second 2"], _told);
        Assert.StartsWith("Error: ObjectEventAsync::Send no EventID = Answer [", Assert.Single(log.Take()));
    }

    [Fact]
    public void Sends_that_cause_themselves_do_not_hold_up_the_frame()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        ObjectEventAsync<Id> bus = Singler<ObjectEventAsync<Id>>.Ins;
        int told = 0;
        bus.Add(Id.Ask, _ =>
        {
            told++;
            bus.SendAsync(Id.Ask, null);
        });
        bus.SendAsync(Id.Ask, null);
        host.Step();
        Assert.Equal(10000, told);
        Assert.Contains("too many sends in one frame", Assert.Single(log.Take()));
    }
}
