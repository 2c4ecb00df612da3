using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Screens;
using Velmora.BasicLib.Store;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Where to fight: the great gate for a new hero and for one who has come to the seventh level, and each kind of item map.</summary>
internal sealed class TravelSheet : ScreensSheet
{
    protected override void DrawScreens()
    {
        API.Camera.uICamera!.Background = null;
        Scene.LoadAsync("Resources/Scenes/Map");
        Run(0.3f);
        Theatre.LayWalk();
        Fight fight = new();
        foreach (int level in (int[])[1001, 1007])
        {
            ((PlayerProp)fight.Hero.unitProp).passGateLevel = level;
            API.UIService.Open<MapChooseNormalPanelService>(null);
            Settle();
            API.UIService.Close<MapChooseNormalPanelService>();
            Run(0.3f);
        }
        for (FightMapType kind = FightMapType.LowEquipScene; kind <= FightMapType.HighSkillItemScene; kind++)
        {
            API.UIService.Open<MapChooseItemPanelService>(VarStore.CreateVarStore().AddEnum(kind));
            Settle();
            API.UIService.Close<MapChooseItemPanelService>();
            Run(0.3f);
        }
    }
}
