using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Screens;
using Velmora.BasicLib.Store;

namespace Velmora.Gallery;

/// <summary>The name of the hero, and everybody who speaks, each on his side.</summary>
internal sealed class TalkSheet : ScreensSheet
{
    protected override void DrawScreens()
    {
        API.Serializer.Load();
        Theatre.Build(60);
        API.Camera.uICamera!.Background = null;

        API.UIService.Open<UserNamePanelService>(null);
        Settle();
        API.UIService.Close<UserNamePanelService>();
        ((PlayerProp)new Fight().Hero.unitProp).userName = "WWWWWWWWWWWW";

        DialogueSerializer dialogues = API.Serializer.GetSerializer<DialogueSerializer>()!;
        foreach ((int id, int lines) in ((int, int)[])[(1, 2), (2, 4), (21, 1), (31, 1), (41, 1)])
        {
            API.UIService.Open<DialoguePanelService>(VarStore.CreateVarStore().AddObject(dialogues.GetDialogueInfo(id)).AddBool(false));
            Settle();
            for (int line = 1; line < lines; line++)
            {
                ((DialoguePanel)API.Gui.GetPanel("DialoguePanel")!).OnNextSentence();
                Settle();
            }
            API.UIService.Close<DialoguePanelService>();
            Run(0.3f);
        }
    }
}
