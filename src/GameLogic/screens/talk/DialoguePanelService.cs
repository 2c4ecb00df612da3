namespace GameLogic.Screens;

/// <summary>Shows one dialogue; carries object dialogue, bool whether it can be skipped.</summary>
public class DialoguePanelService : PanelService<DialoguePanel>
{
    /// <summary>Opens any dialogue for the occasion; false when the table has none.</summary>
    public static bool OpenRandom(int type)
    {
        DialogueInfo? dialogue = API.Serializer.GetSerializer<DialogueSerializer>()!.GetRandomDialogueInfo(type);
        if (dialogue is null)
        {
            LogUtils.Warning("DialoguePanelService::OpenRandom no dialogue of type = ", StringUtils.ToStringNonAlloc(type));
            return false;
        }
        API.UIService.OpenWith<DialoguePanelService>(VarStore.CreateVarStore().AddObject(dialogue).AddBool(false));
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        GuidanceManager.Ins.OnScreenClosed();
        return true;
    }

    protected override void Listen()
    {
        On(DialogueBasePanel.ONCLICK_OVER, static _ => API.UIService.Close<DialoguePanelService>());
        On(DisEventDefine.UIEVENT_CLOSE, OnDialogueEndHandler);
    }

    private static void OnDialogueEndHandler(VarStore varStore)
    {
        API.GameEvent.Send(GameEventId.DIALOGUE_FINISHED, VarStore.CreateVarStore().AddInt(varStore.GetInt()));
        API.UIService.Close<DialoguePanelService>();
    }
}
