using GameLogic.Client;
using GameLogic.Screens;

namespace Velmora.Bench;

/// <summary>What it costs when somebody says something while both lists of the chat are full.</summary>
internal sealed class ChatFigures : Figures
{
    private static readonly string[] s_lines =
    [
        "Who comes to the Tomb of the King? We need one more, and there is bread for everybody, even for the cat.",
        "Me.", "我刚刚得到了<link=3,77><b><u>[太阳之舌]</u></b></link>！", "Look: <link=1,42><b><u>[Tongue of the Sun]</u></b></link>", "Has anybody seen the merchant today?",
    ];

    private int _said;

    public override void Measure()
    {
        using HeadlessHost host = Screens.Begin();
        API.UIService.OpenGround<MainPanelService>();
        API.UIService.Open<ChatPanelService>(null);
        host.Run(1f);
        for (int i = 0; i < 130; i++)
        {
            Say();
        }
        host.Run(1f);
        // The line comes in one frame and is shown in the next.
        double quiet = Median(500, () => Pass(host)), loud = Median(500, () =>
        {
            Say();
            Pass(host);
        });
        Print("a line of the chat, with 120 in the strip and on the screen", loud - quiet);
    }

    private static void Pass(HeadlessHost host)
    {
        host.Step();
        host.Step();
    }

    private void Say()
    {
        // Nobody says the same thing twice, so every text is a new one.
        string line = $"{_said++} {s_lines[_said % s_lines.Length]}";
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHAT_INFO, VarStore.CreateVarStore().AddString("2").AddString("").AddString("Nefer").AddString(line).AddInt64(0));
    }
}
