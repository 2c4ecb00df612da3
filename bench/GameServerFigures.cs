using System.Diagnostics;
using System.Net;
using GameLogic.Client;
using GameLogic.Client.Messages;
using Google.Protobuf;
using Velmora.Backend;

namespace Velmora.Bench;

/// <summary>What the game server of this machine gets done, with players on real connections.</summary>
internal class GameServerFigures : Figures
{
    private const int Logins = 10;
    private const int Kills = 20;

    private HeadlessHost _host = null!;

    public override void Measure()
    {
        string folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
        using (_host = new HeadlessHost(realTime: true))
        {
            AllocUtils.Init(new HashSet<string> { typeof(GameServerFigures).Assembly.GetName().Name! });
            Clock clock = new();
            using GameServer server = new(folder, clock: clock);
            server.Open(GameContent.Packaged()).Wait();
            Play(server, clock, folder);
        }
        Directory.Delete(folder, recursive: true);
    }

    protected virtual void Play(GameServer server, Clock clock, string folder)
    {
        double logins = Median(5, () =>
        {
            for (int i = 0; i < Logins; i++)
            {
                Enter(server, $"hero{i}").Dispose();
            }
        });
        Print("log in to the game server", Logins * 1000 / logins, "players/s");

        Session session = Enter(server, "collector");
        double[] durations = new double[9];
        for (int round = 0; round < durations.Length; round++)
        {
            // A boss leaves four items, and all of them have to find room.
            List<ProtoPropsInfo> loot = [.. Ask(session, [.. Enumerable.Repeat(Kill("King_1", 9999), Kills)]).SelectMany(ItemsIn)];
            long start = Stopwatch.GetTimestamp();
            Ask(session, [.. loot.Select(static item => new C2G_PickDropItem { UniqueId = item.UniqueId })]);
            durations[round] = Stopwatch.GetElapsedTime(start).TotalMilliseconds / loot.Count;
            Sell(session, loot);
        }
        Print("pick up items", 1000 / durations.Order().ElementAt(durations.Length / 2), "items/s");
        session.Dispose();
    }

    protected static C2G_KillMonster Kill(string monster, int level) => new() { MonsterId = monster, GateLevel = level };

    protected static IEnumerable<ProtoPropsInfo> ItemsIn(IMessage reply) => reply is G2C_KillMonster { Package: { } loot }
        ? ((IEnumerable<IMessage>)[.. loot.Equips, .. loot.Props, .. loot.MainSkills, .. loot.AssistSkills]).Select(static item => ProtoPropsInfo.Parser.ParseFrom(item.ToByteArray()))
        : [];

    protected Session Enter(GameServer server, string account)
    {
        Session session = new(IPEndPoint.Parse(server.Address), new OuterMessageDispatcher(), callLimit: 60f);
        R2C_Login login = (R2C_Login)Ask(session, new C2R_Login { Account = account, Password = "secret", NetCode = int.MaxValue })[0];
        G2C_LoginGate gate = (G2C_LoginGate)Ask(session, new C2G_LoginGate { Key = login.Key })[0];
        Ask(session, new C2G_GetUserInfo { AccountUID = gate.AccountUID }, new C2G_OfflineAward());
        return session;
    }

    protected void Sell(Session session, List<ProtoPropsInfo> items) =>
        Ask(session, new C2G_FastSell { SellItems = { items.Select(static item => new ProtoSellItem { UniqueId = item.UniqueId }) } });

    /// <summary>Sends all requests and waits for their replies.</summary>
    protected List<IMessage> Ask(Session session, params IEnumerable<IMessage> requests)
    {
        List<Task<IMessage?>> replies = [.. requests.Select(session.Call)];
        _host.RunUntil(() => replies.TrueForAll(static reply => reply.IsCompleted));
        return [.. replies.Select(static reply => reply.Result!)];
    }

    protected sealed class Clock : TimeProvider
    {
        private DateTimeOffset _now = new(2026, 1, 1, 18, 0, 0, TimeSpan.Zero);

        public void Pass(TimeSpan time) => _now += time;

        public override DateTimeOffset GetUtcNow() => _now;
    }

    public abstract class Deaf<T> : PushHandler<T> where T : IMessage<T>, new()
    {
        protected sealed override void Run(Session session, T message)
        {
        }
    }

    public sealed class DeafToItems : Deaf<G2C_RefreshItem>;

    public sealed class DeafToProgress : Deaf<G2C_RefreshBaseProp>;

    public sealed class DeafToNotices : Deaf<G2C_NoticeBroadcast>;

    public sealed class DeafToChat : Deaf<G2C_ChatBroadcast>;

    public sealed class DeafToAwards : Deaf<G2C_OfflineAwardMsg>;
}
