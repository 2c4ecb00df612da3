using System.Diagnostics;
using GameLogic.Client;
using GameLogic.Screens;
using GameLogic.Server;
using GameLogic.UI.Kit;

namespace Velmora.Bench;

/// <summary>How long the game stands still when a full bag opens, and when another of its tabs comes.</summary>
internal sealed class BagFigures : Figures
{
    private static readonly string[] s_items = ["EWM021001M", "EHM022001R", "EGM023001U", "ECM021001N", "PCasket_Gold", "SItem_FireBall", "AItem_AstFarWind"];

    public override void Measure()
    {
        using HeadlessHost host = Screens.Begin();
        for (int i = 0; i < API.Config!.bagItemMax; i++)
        {
            ServerItemManager.Ins.CreateClientItem(s_items[i % s_items.Length], out ServerItemInfo? item);
            ServerBagManager.Ins.AddToBag(item!);
        }
        ServerManager.Ins.RefreshBagDataToClient();
        host.Run(0.5f);
        Print("longest frame while a bag of 150 items opens", Middle(30, () =>
        {
            double longest = LongestFrame(host, 8, static () => API.UIService.Open<BagPanelService>(VarStore.CreateVarStore().AddInt(0)));
            API.UIService.Close<BagPanelService>();
            host.Run(0.5f);
            return longest;
        }));
        API.UIService.Open<BagPanelService>(VarStore.CreateVarStore().AddInt(0));
        host.Run(0.5f);
        CToggleGroup tabs = API.Gui.GetPanel("BagPanel")!.uiPrefab!.FindChild("Root/Tag")!.GetComponent<CToggleGroup>()!;
        int tab = 0;
        Print("longest frame while its tab changes", Middle(100, () => LongestFrame(host, 2, () => tabs.SelectedIndex(tab = (tab + 1) % 4))));
    }

    /// <summary>The middle one of what was measured several times, once the runtime has learnt the way.</summary>
    private static double Middle(int times, Func<double> measure) =>
        Enumerable.Range(0, times * 2).Select(_ => measure()).ToArray()[times..].Order().ElementAt(times / 2);

    private static double LongestFrame(HeadlessHost host, int frames, Action begin)
    {
        double longest = 0d;
        for (int i = 0; i < frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            if (i == 0)
            {
                begin();
            }
            host.Step();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return longest;
    }
}
