using System.Numerics;

namespace GameLogic.Screens;

// The bubbles over those in the town to whom the hero can talk. There is one of each kind at most.
public partial class CommonUIHelper
{
    private TalkHead? m_talkHead;
    private BuyHead? m_buyHead;

    public enum DialogueType
    {
        Talk,
        Buy,
    }

    /// <summary>Offers a talk or a shop over a place of the world.</summary>
    public void ShowDialogueTip(TriggerId triggerId, DialogueType dialogueType, Vector3 position)
    {
        switch (dialogueType)
        {
            case DialogueType.Talk:
                ShowTip(ref m_talkHead, triggerId, position);
                break;
            case DialogueType.Buy:
                ShowTip(ref m_buyHead, triggerId, position);
                break;
            default:
                LogUtils.Warning("ShowDialogueTip dialogueType = ", dialogueType.ToString());
                break;
        }
    }

    public void HideDialogueTip()
    {
        HideTip(ref m_talkHead);
        HideTip(ref m_buyHead);
    }

    // Where the areas of two people touch, the second comes before the first has gone.
    private static void ShowTip<T>(ref T? held, TriggerId triggerId, Vector3 position) where T : BaseTipHead, new()
    {
        HideTip(ref held);
        held = ObjectPoolEx<T>.Get();
        held.Load(triggerId, position);
        HUDManager.Ins.Add(held);
    }

    private static void HideTip<T>(ref T? held) where T : BaseTipHead, new()
    {
        if (held is not null)
        {
            HUDManager.Ins.Remove(held);
            ObjectPoolEx<T>.Release(held);
            held = null;
        }
    }
}
