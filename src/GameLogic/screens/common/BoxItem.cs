using GameLogic.Server;

namespace GameLogic.Screens;

/// <summary>
/// An item's icon on the ground of its quality, or a skill's in its frame. Whoever shows items takes a box from its pool
/// and binds it to an "ItemBox" of his own template.
/// </summary>
public class BoxItem : IPool
{
    /// <summary>By how many assist skills sit in a main skill; more count as the last.</summary>
    private static readonly Color[] s_assistColors =
        [Color.White, new(0f, 1f, 0f), new(0f, 1f, 1f), new(1f, 235f / 255f, 4f / 255f), new(1f, 0f, 0f)];

    private readonly Action m_onClick;
    private CButton? m_btnBox;
    private CRawImage? m_rawImage;

    /// <summary>The gem that says how many assist skills sit in a main skill.</summary>
    private CImage? m_imgAssist;

    private CImage? m_imgBack;
    private CImage? m_imgFrame;
    private RectTransform? m_objStars;
    private CItem? m_cItem;
    private Action? m_clickAction;

    public BoxItem() => m_onClick = () => m_clickAction?.Invoke();

    /// <summary>The item that was shown last.</summary>
    public CItem? data => m_cItem;

    /// <summary>Takes a box from the pool and binds it to an object.</summary>
    public static BoxItem Take(SceneObject? root)
    {
        BoxItem box = ObjectPoolEx<BoxItem>.Get();
        box.Load(root);
        return box;
    }

    /// <summary>Gives a box back to the pool, if there is one.</summary>
    public static void GiveBack(ref BoxItem? box)
    {
        if (box is not null)
        {
            ObjectPoolEx<BoxItem>.Release(box);
            box = null;
        }
    }

    /// <summary>The sprite of the ground on which an item of this quality lies.</summary>
    internal static string GetGround(int? quality) => quality switch { 1 => "Bag_Magic", 2 => "Bag_Rare", 3 => "Bag_Unique", _ => "Bag_Normal" };

    /// <summary>Finds the parts of the box below an object.</summary>
    public void Load(SceneObject? root)
    {
        if (UGUIUtility.TryGetChild("raycast", root, out m_btnBox))
        {
            m_btnBox.onClick.Add(m_onClick);
        }
        else
        {
            LogUtils.Error(root == null ? "" : root.Name, "::BindButtonClick not found name = ", "raycast");
        }
        m_rawImage = UGUIUtility.GetChild<CRawImage>("Icon", root);
        m_objStars = UGUIUtility.GetChild<RectTransform>("Layout", root);
        m_imgBack = UGUIUtility.GetChild<CImage>("Back", root);
        m_imgFrame = UGUIUtility.GetChild<CImage>("Frame", root);
        m_imgAssist = UGUIUtility.GetChild<CImage>("Layout/star3", root);
    }

    public virtual void Show(CItem item, Action? onClick)
    {
        m_clickAction = onClick;
        m_cItem = item;
        ShowIcon((int)item.itemType, item.itemId);
        int assists = item is MainSkillItem main ? main.assistSkillItems.Count(static assist => assist is not null) : 0;
        UGUIUtility.SetActive(m_imgAssist, assists > 0);
        if (m_imgAssist != null)
        {
            m_imgAssist.Color = s_assistColors[Math.Min(assists, s_assistColors.Length - 1)];
        }
        SetQuality((int)item.itemType, item.itemId);
    }

    /// <summary>Shows no item; ground and frame stay.</summary>
    public void Clear()
    {
        m_clickAction = null;
        m_cItem = null;
        if (m_rawImage != null)
        {
            m_rawImage.Clear();
        }
        UGUIUtility.SetActive(m_objStars, false);
    }

    public virtual void Allocate()
    {
    }

    public virtual void Instance()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual void Recycle()
    {
        if (m_btnBox != null)
        {
            m_btnBox.onClick.Remove(m_onClick);
        }
        m_clickAction = null;
        m_cItem = null;
        m_btnBox = null;
        m_rawImage = null;
        m_imgAssist = null;
    }

    /// <summary>Ground and frame for an item: its quality for what is worn or used, a frame for skills.</summary>
    protected void SetQuality(int itemType, string itemId)
    {
        int quality = (ItemType)itemType switch
        {
            ItemType.Equip => API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(itemId)?.quality ?? 0,
            ItemType.Props => API.Serializer.GetSerializer<PropsSerializer>()!.GetPropsInfo(itemId)?.quality ?? 0,
            _ => 0,
        };
        bool isSkill = (ItemType)itemType is not (ItemType.Equip or ItemType.Props);
        UGUIUtility.SetActive(m_objStars, isSkill);
        UGUIUtility.SetActive(m_imgFrame, isSkill);
        UGUIUtility.SetActive(m_imgBack, true);
        if (m_imgBack != null)
        {
            m_imgBack.ChangeSprite(GetGround(quality));
        }
    }

    protected void ShowIcon(int itemType, string itemId)
    {
        string icon = ItemUtils.GetIconName(itemType, itemId);
        if (icon != "")
        {
            UGUIUtility.SetRawImage(m_rawImage, API.Asset.GetPath(icon));
        }
        else if (m_rawImage != null)
        {
            // Otherwise the icon of the previous item would stay.
            m_rawImage.Clear();
        }
    }

    protected void SetClick(Action? onClick) => m_clickAction = onClick;
}
