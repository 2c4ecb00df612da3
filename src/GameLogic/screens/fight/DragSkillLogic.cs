using System.Numerics;

namespace GameLogic.Screens;

/// <summary>Lets a skill's button be dragged onto another one, to exchange what they hold. All buttons share the icon under the finger.</summary>
public class DragSkillLogic : DragBaseLogic
{
    /// <summary>Two slots shall change places; carries string hero, then int slot and int64 main skill of the dragged one and of the other.</summary>
    public static readonly int DRAG_SWAP_SKILL_EVENT = StringHash.Of("DragSwapSkillEvent");

    private const long EMPTY = -1;

    private long m_mainSkillUid;

    public DragSkillLogic(SceneObject button) => prefab = button;

    /// <summary>The slot's number, from 0.</summary>
    public int index { get; set; }

    /// <summary>Says which main skill the slot holds.</summary>
    public void Init(long mainSkillUid) => m_mainSkillUid = mainSkillUid;

    /// <summary>Says that the slot is empty.</summary>
    public void Clear() => m_mainSkillUid = EMPTY;

    public override bool IsBeginDrag(SceneObject dragObj) => m_mainSkillUid != EMPTY && index >= 0;

    public override void OnBeginDrag(Transform parent, SceneObject dragObj)
    {
        if (!IsBeginDrag(dragObj))
        {
            return;
        }
        cloneObj = API.Pool.GetSingle(PoolDefine.MAIN_PANEL_SKILL_DRAG);
        if (cloneObj == null)
        {
            return;
        }
        cloneTrans = cloneObj.RectTransform;
        cloneTrans.Pivot = cloneTrans.AnchorMin = cloneTrans.AnchorMax = new Vector2(0.5f);
        cloneObj.SetActive(true);
        if (UGUIUtility.TryGetChild("Icon", dragObj, out CRawImage? icon) && UGUIUtility.TryGetChild("Icon", cloneObj, out CRawImage? shown))
        {
            shown.Texture = icon.Texture;
        }
    }

    public override void DragBeginInit(SceneObject cloneObj)
    {
    }

    public override void OnEndDrag(DropHandler? dropHandler)
    {
        if (cloneObj != null)
        {
            cloneObj.SetActive(false);
        }
        // This also comes for drags that were not allowed to begin, and a skill may have left its slot meanwhile.
        if (!IsBeginDrag(prefab!) || dropHandler == null || dropHandler.Logic is not DragSkillLogic target || target.index == index)
        {
            return;
        }
        Player? player = UnitManager.Ins.player;
        DispatchEvent(DRAG_SWAP_SKILL_EVENT, VarStore.CreateVarStore()
            .AddString(player == null ? "" : player.unitId)
            .AddInt(index).AddInt64(m_mainSkillUid)
            .AddInt(target.index).AddInt64(target.m_mainSkillUid));
    }
}
