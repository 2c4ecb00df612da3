using System.Diagnostics;
using System.Xml.Linq;
using GameLogic.Client.Messages;
using Google.Protobuf;
using Xunit;

namespace Velmora.Backend.Tests;

/// <summary>Kills the real server, a process of its own, while somebody plays.</summary>
public sealed class ServerKillTests : IDisposable
{
    private const int Kills = 8;

    private readonly HeadlessHost _host = new(realTime: true);
    private readonly string _home = Directory.CreateTempSubdirectory("velmora-kill-").FullName;
    private readonly Random _random = new(5);
    private readonly GameTables _tables = new(GameContent.Packaged());
    private readonly Queue<long> _ground = [];

    public void Dispose()
    {
        _host.Dispose();
        Directory.Delete(_home, recursive: true);
    }

    [Fact]
    public void What_was_answered_is_there_after_a_kill_and_happened_once()
    {
        AllocUtils.Init(new HashSet<string> { typeof(Town).Assembly.GetName().Name! });
        (long Gold, int Items) known = (0, 0), perhaps = (0, 0);
        for (int kills = 0; kills <= Kills; kills++)
        {
            using Process server = Start(out string address);
            Visitor hero = new(_host, address);
            hero.Login("anna");
            hero.Refresh();
            // Gold and items of the last request, to which no answer came, are there both or not at all.
            Assert.Contains((hero.Gold, hero.Bag.Count), (IEnumerable<(long, int)>)[known, perhaps]);
            known = perhaps = (hero.Gold, hero.Bag.Count);
            _ground.Clear();

            int deeds = 0, enough = _random.Next(10, 40);
            while (hero.Ended is null)
            {
                if (deeds++ == enough)
                {
                    // In the middle of one of the next requests.
                    _ = Task.Delay(_random.Next(20)).ContinueWith(_ => server.Kill());
                }
                IMessage deed = Choose(hero, out long gold, out int items);
                perhaps = (known.Gold + gold, known.Items + items);
                int error = hero.Error(deed, out IMessage? reply);
                Visitor.Items((reply as G2C_KillMonster)?.Package).ForEach(item => _ground.Enqueue(item.UniqueId));
                if (hero.Ended is null)
                {
                    Assert.Equal((0, perhaps), (error, (hero.Gold, hero.Bag.Count)));
                }
                if ((hero.Gold, hero.Bag.Count) != known || hero.Ended is null)
                {
                    // He has been told, so it holds.
                    known = perhaps;
                }
            }
            server.WaitForExit();
        }
    }

    /// <summary>A sale, a purchase, or a kill with what it leaves, and what that changes.</summary>
    private IMessage Choose(Visitor hero, out long gold, out int items)
    {
        (gold, items) = (0, 1);
        if (_ground.TryDequeue(out long drop))
        {
            return new C2G_PickDropItem { UniqueId = drop };
        }
        int price = _tables.EquipStore.GetSingleStoreInfo()[0].price;
        ProtoPropsInfo? piece = hero.Bag.Values.FirstOrDefault(static item => item.ItemType == 0);
        switch (_random.Next(3))
        {
            case 0 when piece is not null:
                (gold, items) = (_tables.Equipment.GetEquipInfo(piece.ItemId)!.sellPrice, -1);
                return new C2G_FastSell { SellItems = { new ProtoSellItem { UniqueId = piece.UniqueId } } };
            case 1 when hero.Gold >= price:
                gold = -price;
                return new C2G_StoreBuyEquip { StoreId = 1 };
            default:
                (gold, items) = (_tables.Monsters.GetMonsterInfoByEnemyId("Beetle_1")!.gold, 0);
                return new C2G_KillMonster { MonsterId = "Beetle_1", GateLevel = 1001 };
        }
    }

    private Process Start(out string address)
    {
        Process server = Process.Start(new ProcessStartInfo("dotnet", [typeof(GameServer).Assembly.Location])
        {
            RedirectStandardOutput = true,
            Environment = { ["VELMORA_HOME"] = _home },
        })!;
        string configuration = server.StandardOutput.ReadLine()!.Split('=')[1] + "/Config/Servers.xml";
        using HttpClient client = new();
        address = XDocument.Parse(client.GetStringAsync(configuration).Result).Descendants("Server").Single().Attribute("Address")!.Value;
        return server;
    }
}
