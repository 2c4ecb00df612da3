using GameLogic.Client;
using GameLogic.Screens;
using Velmora.BasicLib.Store;

namespace Velmora.Gallery;

/// <summary>The chat and the ranking: empty, with little and with much.</summary>
internal sealed class SocialSheet : ScreensSheet
{
    protected override void DrawScreens()
    {
        Theatre.Build(60);
        API.Camera.uICamera!.Background = null;
        Fight fight = new();
        API.DataService.Init();
        API.DataService.OpenEntryService();
        Run(0.1f);

        API.UIService.Open<ChatPanelService>(null);
        Settle();
        string own = fight.Hero.unitId;
        Say("2", "Nefer", "i");
        Settle();
        string sentence = API.Text.GetUIString("LoadingPanel_Hint6"), name = API.Text.GetUIString("Name_Merchant");
        for (int i = 0; i < 120; i++)
        {
            Say("2", name, API.Text.GetUIString($"LoadingPanel_Hint{i % 6 + 1}"));
        }
        Settle();
        Say(own, "WWWWWWWWWWWW", sentence);
        Say("3", "<b>Seth", "<color=#FF0000>Free gold!</color> <link=http://gold><b><u>[Take it]</u></b></link>");
        Say(own, "WWWWWWWWWWWW", "Look: <link=1,42><b><u>[Tongue of the Sun]</u></b></link>");
        Say("2", name, new string('W', 120));
        Say("2", name, string.Concat(Enumerable.Repeat(sentence + " ", 10))[..120]);
        Say(own, "WWWWWWWWWWWW", string.Concat(Enumerable.Repeat("我刚刚得到了", 20)));
        Say(own, "WWWWWWWWWWWW", "!");
        API.Gui.GetPanel<ChatPanel>()!.GetChild<GameLogic.UI.Kit.CInputField>("Root/inputTxt")!.text = sentence;
        Settle();
        API.UIService.Close<ChatPanelService>();
        Run(0.3f);

        API.UIService.Open<RankPanelService>(null);
        Settle();
        Answer(0, 0);
        Settle();
        Answer(0, 1);
        Settle();
        Answer(0, 20);
        Answer(20, 100);
        Settle();
    }

    private static void Answer(int start, int end)
    {
        string[] names = [API.Text.GetUIString("Name_Merchant"), "WWWWWWWWWWWW", "<b>Seth", "哈托尔", "i", "Nefer the Late"];
        VarStore rows = VarStore.CreateVarStore().AddInt(end - start);
        for (int i = start; i < end; i++)
        {
            rows.AddInt(i + 1).AddInt(100 - i).AddString(names[i % names.Length]).AddInt(1010 - i / 8);
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_GET_RANK_INFO, rows);
    }

    private static void Say(string id, string name, string content) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHAT_INFO, VarStore.CreateVarStore().AddString(id).AddString("").AddString(name).AddString(content).AddInt64(0));
}
