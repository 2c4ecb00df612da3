using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>What the hero wears, what he could wear instead, and all his numbers.</summary>
public partial class RoleInfoPanel : SharpIPanel
{
    /// <summary>The player looks at a piece that the hero wears: int64 unique id.</summary>
    public static readonly int SHOW_EQUIP_INFO = StringHash.Of("SHOW_EQUIP_INFO");

    /// <summary>The player has tapped an empty place, which closes tips.</summary>
    public static readonly int CLICK_ASIDE = StringHash.Of("RoleInfoPanel_Click_Aside");

    private const int ALL_KINDS = -1;

    private static readonly string[] s_asides = ["Root/Aside", "Root/Props/Viewport/Aside", "Root/Bag"];

    private readonly CRawImage?[] m_equipIcon = new CRawImage?[(int)EquipType.Length];
    private readonly CImage?[] m_equipBG = new CImage?[(int)EquipType.Length];

    /// <summary>The piece in each place; 0 where there is none.</summary>
    private readonly long[] m_equipUId = new long[(int)EquipType.Length];

    private SharpLoopScrollRect? m_loopScrollRectBag;
    private CToggleGroup? m_bottomGroup;
    private CText? m_txtEmpty;

    /// <summary>Of which kind the bag's list is; no kind at first.</summary>
    private int m_selectedType = int.MaxValue;

    public RoleInfoPanel() : base("RoleInfoPanel")
    {
    }

    // The buttons go with the panel, which is destroyed whenever the sheet closes.
    public override void OnStart()
    {
        FindProps();
        BindButtonClick("Root/btnClose", () => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null));
        Array.ForEach(s_asides, path => BindButtonClick(path, () => DispatchEvent(CLICK_ASIDE, null)));
        for (int i = 0; i < m_equipUId.Length; i++)
        {
            int place = i;
            string path = $"Root/Equip/{(EquipType)place}";
            m_equipIcon[place] = GetChild<CRawImage>(path + "/Icon");
            m_equipBG[place] = GetChild<CImage>(path + "/bg");
            BindButtonClick(path, () => OnClickEquipHandler(place));
        }
        m_loopScrollRectBag = GetChild<SharpLoopScrollRect>("Root/Bag/LoopScrollBag");
        m_loopScrollRectBag!.SetCellClass<BagItemCell>();
        m_loopScrollRectBag.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, store => DispatchEvent(SharpScrollCell.CELL_SELECT_EVENT, store.Clone()));
        m_txtEmpty = GetChild<CText>("Root/Bag/Empty");
        m_bottomGroup = GetChild<CToggleGroup>("Root/Bag/Sort");
        m_bottomGroup!.OnNotifyToggleOnEvent.Add(toggle => RefreshBagInfo(toggle.ToggleIndex, false));
        m_bottomGroup.SelectedIndex(ALL_KINDS);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        RefreshBagInfo(ALL_KINDS, true);
        RefreshPropInfo();
    }

    /// <summary>Shows the same list anew, after a change of the bag. It stays where it is.</summary>
    public void RefreshBagInfo() => RefreshBagInfo(m_selectedType, true);

    /// <summary>Lists the bag's equipment of a kind, or all of it (-1).</summary>
    /// <param name="force">Whether to do so even if the list is of this kind already.</param>
    public void RefreshBagInfo(int type, bool force)
    {
        if (type == m_selectedType && !force)
        {
            return;
        }
        List<CItem> items = ListPool<CItem>.Get();
        BagPanel.AddEquips(items, type);
        m_loopScrollRectBag!.SetObjectsToFill(items);
        m_loopScrollRectBag.RefreshCells(type != m_selectedType);
        UGUIUtility.SetActive(m_txtEmpty, items.Count == 0);
        ListPool<CItem>.Release(items);
        m_selectedType = type;
    }

    /// <summary>Shows a piece that the hero has put on. One that the tables have no longer leaves its place as it was.</summary>
    public void UpdateEquip(EquipType type, long uniqueId, string equipId)
    {
        if (API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(equipId) is not { } info)
        {
            return;
        }
        UGUIUtility.SetRawImage(m_equipIcon[(int)type], API.Asset.GetPath(info.icon));
        string ground = info.quality switch { 0 => "Bag_Normal", 1 => "Bag_Magic", 2 => "Bag_Rare", 3 => "Bag_Unique", _ => "" };
        if (ground != "")
        {
            m_equipBG[(int)type]!.ChangeSprite(ground);
        }
        m_equipUId[(int)type] = uniqueId;
    }

    /// <summary>Empties a place.</summary>
    public void RemoveEquip(EquipType type)
    {
        m_equipIcon[(int)type]!.Clear();
        m_equipBG[(int)type]!.ChangeSprite("Bag_Default");
        m_equipUId[(int)type] = 0;
        RefreshPropInfo();
    }

    /// <summary>A tap on a place also lists what else could be worn there.</summary>
    private void OnClickEquipHandler(int place)
    {
        if (m_equipUId[place] != 0)
        {
            DispatchEvent(SHOW_EQUIP_INFO, VarStore.CreateVarStore().AddInt64(m_equipUId[place]));
        }
        m_bottomGroup!.SelectedIndex(place);
        RefreshBagInfo(place, false);
    }
}
