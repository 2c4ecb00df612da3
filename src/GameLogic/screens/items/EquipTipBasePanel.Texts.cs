/*
 * Fills the card of an equipment tip. FindTexts collects the widgets at start; after that each
 * SetEquipInfo first runs SetBuffProp for the drawn attributes, then SetBaseInfo with the table
 * row, or SetUnknown when there is none. The attribute writers, the legend and the level colour
 * are virtual, so a subclass can change the wording without touching how lines are assigned.
 */
namespace GameLogic.Screens;

// What stands on the card.
public abstract partial class EquipTipBasePanel
{
    private const int BASE_LINES = 3;
    private const int AFFIX_LINES = 5;

    /// <summary>The share of an attribute's best value above which it is highlighted.</summary>
    private const float GOOD_ROLL = 0.9f;

    private static readonly Color s_tooHigh = Color.Hex("#FF5A46");

    private readonly CTextMesh?[] m_baseProp = new CTextMesh?[BASE_LINES];
    private readonly CTextMesh?[] m_dynaProp = new CTextMesh?[AFFIX_LINES];
    private CRawImage? m_rawIcon;

    /// <summary>The icon once more, large and faint, where few attributes leave the card empty.</summary>
    private CRawImage? m_rawGhost;

    private CImage? m_quality;
    private CImage? m_qualityFrame;

    protected CText? m_txtName { get; private set; }

    protected CText? m_txtPart { get; private set; }

    protected CText? m_txtPrice { get; private set; }

    protected CText? m_buffProp { get; private set; }

    protected CText? m_txtLevel { get; private set; }

    protected CText? m_txtDesc { get; private set; }

    /// <summary>Writes what all pieces of this kind have in common.</summary>
    public virtual void SetBaseInfo(EquipmentInfo info)
    {
        // Kept for the service of the worn tip, which compares it with a newly worn piece to
        // decide whether to show that one instead.
        equipType = (EquipType)info.equipType;
        string icon = API.Asset.GetPath(info.icon);
        UGUIUtility.SetRawImage(m_rawIcon, icon);
        UGUIUtility.SetRawImage(m_rawGhost, icon);
        // equipName reads m_equip and m_equipInfo, not the argument, so both must be set before
        // this runs; SetEquipInfo does that.
        Write(m_txtName, equipName);
        Write(m_txtPart, API.Text.GetUIString($"EquipType_{info.equipType}"));
        Write(m_txtPrice, API.Text.GetUIString("EquipSellPrice", [$"{info.sellPrice}"]));
        Write(m_txtLevel, API.Text.GetUIString("EquipLevel", [$"{info.level}"]));
        SetLevelColor(info.level);
        // extraBuff wins when both are filled; skillBuff counts only when extraBuff is empty, and
        // with neither the line is blanked so that no earlier text stays.
        string buff = info.extraBuff != "" ? info.extraBuff : info.skillBuff;
        Write(m_buffProp, buff == "" ? "" : API.Text.GetUIString(buff + "_Desc"));
        SetLegend(info);
        (string box, string frame) = info.quality switch
        {
            0 => ("Bag_Normal", "Equip_Normal"),
            1 => ("Bag_Magic", "Equip_Magic"),
            2 => ("Bag_Rare", "Equip_Rare"),
            3 => ("Bag_Unique", "Equip_Unique"),
            _ => ("", ""),
        };
        // A quality outside 0 to 3 has no sprite names, and both images keep what they show.
        if (box != "")
        {
            m_quality!.ChangeSprite(box);
            m_qualityFrame!.ChangeSprite(frame);
        }
    }

    /// <summary>Writes the attributes that were drawn for this piece. Base attributes that find no line of their own come first among the others.</summary>
    public virtual void SetBuffProp(Equip equip)
    {
        // Runs before SetEquipInfo looks up the new row, so m_equipInfo still belongs to the piece
        // shown before; an override must not rely on it here.
        EquipAttrPackInfo attributes = equip.baseAndRandomAttr;
        EquipAttrPackInfo.EquipDyProp[] all = [.. attributes.baseEquipDyProps, .. attributes.randomEquipDyProps];
        // With 5 base and 4 random attributes, shown is 3: the base lines take all[0] to all[2],
        // the affix lines all[3] to all[7], and all[8] finds no line. With 1 base attribute, the
        // affix lines start at all[1].
        int shown = Math.Min(attributes.baseEquipDyProps.Count, BASE_LINES);
        for (int i = 0; i < BASE_LINES; i++)
        {
            SetLine(m_baseProp[i], i < shown ? all[i] : null, WriteBase);
        }
        for (int i = 0; i < AFFIX_LINES; i++)
        {
            SetLine(m_dynaProp[i], shown + i < all.Length ? all[shown + i] : null, WriteAffix);
        }
    }

    protected virtual (string Text, Color Color) WriteBase(EquipAttrPackInfo.EquipDyProp attribute) =>
        (API.Text.GetUIString(attribute.key + "_Name", [$"{attribute.value}"]), IsGood(attribute) ? GameDefine.COLOR_ORANGE : Color.White);

    /// <summary>
    /// The direction is told by the text key, so the number goes without its sign: -5 gives the
    /// _Neg_Affix text with 5. Widening to long first keeps Math.Abs from throwing on the lowest
    /// int.
    /// </summary>
    protected virtual (string Text, Color Color) WriteAffix(EquipAttrPackInfo.EquipDyProp attribute) =>
        (WriteAffix(attribute.key, attribute.value, $"{Math.Abs((long)attribute.value)}"), IsGood(attribute) ? GameDefine.COLOR_ORANGE : GameDefine.EQUIP_DEFAULT_COLOR);

    /// <summary>The text of an affix that raises a number, or of one that lowers it.</summary>
    protected static string WriteAffix(string key, int value, string number) => API.Text.GetUIString(key + (value >= 1 ? "_Pos_Affix" : "_Neg_Affix"), [number]);

    protected virtual void SetLevelColor(int level)
    {
        if (m_txtLevel != null)
        {
            // Only a hero below the required level gets the warning colour; an equal level, or no
            // hero data, gives white.
            m_txtLevel.Color = UnitManager.Ins.playerProp is { } hero && hero.level < level ? s_tooHigh : Color.White;
        }
    }

    /// <summary>What is told of a unique piece.</summary>
    protected virtual string GetLegend(EquipmentInfo info) => API.Text.GetUIString(info.id + "_Desc");

    protected static void Write(CText? line, string text)
    {
        if (line != null)
        {
            line.text = text;
        }
    }

    /// <summary>
    /// The cast forces a fractional division: 95 of 100 gives 0.95 and is highlighted, 80 of 100 is
    /// not. Two negative numbers work alike, as -19 of -20 is also 0.95.
    /// </summary>
    private static bool IsGood(EquipAttrPackInfo.EquipDyProp attribute) => (float)attribute.value / attribute.maxValue > GOOD_ROLL;

    private static void SetLine(CTextMesh? line, EquipAttrPackInfo.EquipDyProp? attribute, Func<EquipAttrPackInfo.EquipDyProp, (string Text, Color Color)> write)
    {
        UGUIUtility.SetActive(line, attribute is not null);
        if (line != null && attribute is not null)
        {
            (line.text, line.Color) = write(attribute);
        }
    }

    private void SetLegend(EquipmentInfo info)
    {
        bool isUnique = info.quality == 3;
        if (isUnique)
        {
            Write(m_txtDesc, GetLegend(info));
        }
        UGUIUtility.SetActive(m_txtDesc, isUnique);
    }

    /// <summary>All that can be said of a piece that the tables have no longer.</summary>
    private void SetUnknown(Equip equip)
    {
        // With no row to read the type from, the piece's own record supplies it, so the comparison
        // with a newly worn piece still works.
        equipType = (EquipType)equip.equipType;
        foreach (CRawImage? image in (CRawImage?[])[m_rawIcon, m_rawGhost])
        {
            if (image != null)
            {
                image.Clear();
            }
        }
        Write(m_txtName, equipName);
        foreach (CText? line in (CText?[])[m_txtPart, m_txtPrice, m_txtLevel, m_buffProp, m_txtDesc])
        {
            Write(line, "");
        }
    }

    private void FindTexts()
    {
        m_rawIcon = GetChild<CRawImage>("Root/EquipTip/Box/Icon");
        m_rawGhost = GetChild<CRawImage>("Root/EquipTip/Ghost");
        m_txtName = GetChild<CText>("Root/EquipTip/Name");
        m_txtPart = GetChild<CText>("Root/EquipTip/Part");
        m_txtPrice = GetChild<CText>("Root/EquipTip/Price");
        m_buffProp = GetChild<CText>("Root/EquipTip/BuffProp");
        m_txtLevel = GetChild<CText>("Root/EquipTip/Level");
        m_txtDesc = GetChild<CText>("Root/EquipTip/Desc");
        m_quality = GetChild<CImage>("Root/EquipTip/Box");
        m_qualityFrame = GetChild<CImage>("Root/EquipTip/background/quality");
        // Children count from 1 and the arrays from 0: i = 0 finds BaseProp1.
        for (int i = 0; i < BASE_LINES; i++)
        {
            m_baseProp[i] = GetChild<CTextMesh>($"Root/EquipTip/BaseProp{i + 1}");
        }
        for (int i = 0; i < AFFIX_LINES; i++)
        {
            m_dynaProp[i] = GetChild<CTextMesh>($"Root/EquipTip/DyProp{i + 1}");
        }
    }
}
