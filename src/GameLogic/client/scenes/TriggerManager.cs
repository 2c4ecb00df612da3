using System.Numerics;
using GameLogic.Lua;
using GameLogic.Screens;

namespace GameLogic.Client;

/// <summary>Knows what happens where in the town. Leaving a portal closes nothing that it has opened.</summary>
public class TriggerManager : Singler<TriggerManager>, ISingler
{
    /// <summary>The level in which the player leads the hero himself.</summary>
    private const int MANUAL_LEVEL = 9999;

    // Hasty taps on a portal can let the hero enter it twice before he is asked.
    private readonly Question m_question = new();

    public virtual void OnInit()
    {
    }

    /// <param name="triggerId">One of <see cref="TriggerId"/>.</param>
    /// <param name="state">0 when the hero leaves the area, else he enters it.</param>
    /// <param name="target">What the area lies around.</param>
    public void Trigger(int triggerId, int state, SceneObject target)
    {
        switch ((TriggerId)triggerId)
        {
            case TriggerId.ManualScenePortal:
                OnManualPortal(state);
                break;
            case >= TriggerId.FightScenePortal_Normal and < TriggerId.ManualScenePortal:
                OnFightPortal(triggerId - (int)TriggerId.FightScenePortal_Normal + FightMapType.NormalScene, state);
                break;
            case TriggerId.NPC_Talk_Village_Chief or TriggerId.NPC_Talk_Tiger:
                ShowDialogue(target, (TriggerId)triggerId, state, CommonUIHelper.DialogueType.Talk);
                break;
            case TriggerId.NPC_Talk_Cloth_Boss or TriggerId.NPC_Talk_Wizard:
                ShowDialogue(target, (TriggerId)triggerId, state, CommonUIHelper.DialogueType.Buy);
                break;
            default:
                LogUtils.Warning("TriggerManager::Trigger not found triggerId = ", StringUtils.ToStringNonAlloc(triggerId));
                break;
        }
    }

    private static void ShowDialogue(SceneObject target, TriggerId triggerId, int state, CommonUIHelper.DialogueType kind)
    {
        if (state == 0)
        {
            API.CommonUI.HideDialogueTip();
            return;
        }
        Unit? unit = target.GetComponent<Unit>();
        Transform? head = unit == null ? null : unit.GetModelSlot(Slot.Head);
        API.CommonUI.ShowDialogueTip(triggerId, kind, head == null ? Vector3.Zero : head.Position);
    }

    private static void OnFightPortal(FightMapType mapType, int state)
    {
        if (state == 0)
        {
            return;
        }
        if (mapType == FightMapType.NormalScene)
        {
            API.UIService.Open<MapChooseNormalPanelService>(null);
        }
        else
        {
            API.UIService.OpenWith<MapChooseItemPanelService>(VarStore.CreateVarStore().AddEnum(mapType));
        }
    }

    private void OnManualPortal(int state)
    {
        if (state != 0)
        {
            m_question.Ask(TriggerId.ManualScenePortal, API.Text.GetUIString("TriggerEnterPortal"), EnterManualScene);
        }
    }

    private static void EnterManualScene() => API.GameEvent.Send(GameEventId.LEAVE_MAIN_SCENE, VarStore.CreateVarStore()
        .AddEnum(SceneType.FightScene)
        .AddBool(true)
        .AddEnum(FightMapType.ManualScene)
        .AddInt(MANUAL_LEVEL)
        .AddBool(false));
}
