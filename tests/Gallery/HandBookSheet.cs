using System.Reflection;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Screens;

namespace Velmora.Gallery;

/// <summary>What the hand book says in the town, and in a fight before each boss.</summary>
internal sealed class HandBookSheet : ScreensSheet
{
    private const int Bosses = 8;

    private const int LevelsToBoss = 5;

    protected override void DrawScreens()
    {
        API.Serializer.Load();
        Theatre.Build(60);
        API.Camera.uICamera!.Background = null;
        Show("MainPanel");
        SetRun("m_randomBuffs", new List<string> { "Buff_Affix_Warded", "Buff_Affix_Bloodthirsty" });
        SetRun("m_mapType", FightMapType.NormalScene);
        for (int i = 1; i <= Bosses; i++)
        {
            SetRun("m_gateLevel", 1000 + i * LevelsToBoss);
            Show("FightPanel");
        }
    }

    /// <summary>Tells where the hero is without a map around him.</summary>
    private static void SetRun(string field, object value) =>
        typeof(GeneratorSingle2D).GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(GeneratorSingle2D.Ins, value);

    private void Show(string opener)
    {
        HandBookPanelService.Open(opener);
        Settle();
        API.UIService.Close<HandBookPanelService>();
        Run(0.3f);
    }
}
