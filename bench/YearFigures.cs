using GameLogic.Client;
using GameLogic.Client.Messages;
using Velmora.Backend;

namespace Velmora.Bench;

/// <summary>How large the game server's file is after a year in which somebody played for two hours a day.</summary>
internal sealed class YearFigures : GameServerFigures
{
    private const int Days = 365;
    private const int LevelsPerDay = 40;
    private const int KillsPerLevel = 30;
    private const int ChatLinesPerDay = 20;

    public override bool TakeLong => true;

    protected override void Play(GameServer server, Clock clock, string folder)
    {
        for (int day = 0; day < Days; day++)
        {
            Session session = Enter(server, "hero");
            for (int level = 0; level < LevelsPerDay; level++)
            {
                List<ProtoPropsInfo> loot = [.. Ask(session, Enumerable.Repeat(Kill("Beetle_1", 1001), KillsPerLevel)).SelectMany(ItemsIn)];
                Ask(session, loot.Select(static item => new C2G_PickDropItem { UniqueId = item.UniqueId }));
                Ask(session, new C2G_PassGate { GateLevel = 1001 });
                clock.Pass(TimeSpan.FromHours(2) / LevelsPerDay);
                Ask(session, new C2R_Ping());
                // He keeps a full bag's worth from his last days.
                if (day < Days - 10 && loot.Count > 0)
                {
                    Sell(session, loot);
                }
            }
            Ask(session, Enumerable.Range(0, ChatLinesPerDay).Select(line => new C2G_Chat { ChatInfo = $"Line {line} of day {day}, as long as what people usually write." }));
            session.Dispose();
            clock.Pass(TimeSpan.FromHours(22));
        }
        Print("the game server's file after a year", Directory.GetFiles(folder).Sum(static file => new FileInfo(file).Length) / 1e6, "MB");
    }
}
