using GameLogic.Client;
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

        DialogueSerializer dialogues = API.Serializer.GetSerializer<DialogueSerializer>()!;
        foreach (int id in (int[])[1, 21, 31, 41])
        {
            API.UIService.Open<DialoguePanelService>(VarStore.CreateVarStore().AddObject(dialogues.GetDialogueInfo(id)).AddBool(false));
            Settle();
            if (id == 1)
            {
                ((DialoguePanel)API.Gui.GetPanel("DialoguePanel")!).OnNextSentence();
                Settle();
            }
            API.UIService.Close<DialoguePanelService>();
            Run(0.3f);
        }
    }
}
