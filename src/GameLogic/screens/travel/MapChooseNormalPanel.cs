using System.Numerics;

namespace GameLogic.Screens;

/// <summary>Offers the furthest level that the player may enter and the four before it.</summary>
public class MapChooseNormalPanel() : MapChooseBasePanel("MapChooseNormalPanel")
{
    private const int LENGTH = 5;

    /// <summary>Levels are counted from the one after this.</summary>
    private const int BEFORE_FIRST = 1000;

    /// <summary>From one toggle to the next.</summary>
    private const float ROW = 132f;

    /// <summary>The level of each toggle.</summary>
    private readonly int[] m_prevLevels = new int[LENGTH];

    private readonly CText?[] m_cTexts = new CText?[LENGTH];
    private CToggle? m_cToggleLoop;
    private CToggleGroup? m_tgpCToggleGroup;

    public override void OnStart()
    {
        m_cToggleLoop = GetChild<CToggle>("Root/LoopToggle");
        m_tgpCToggleGroup = GetChild<CToggleGroup>("Root/CToggleGroup");
        for (int i = 0; i < LENGTH; i++)
        {
            m_cTexts[i] = GetChild<CText>($"Root/CToggleGroup/CToggle_{i}/Label");
        }
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        int highest = UnitManager.Ins.playerProp?.passGateLevel ?? 0;
        for (int i = 0; i < LENGTH; i++)
        {
            m_prevLevels[i] = highest - i;
            bool isLevel = m_prevLevels[i] > BEFORE_FIRST;
            UGUIUtility.SetActive(m_cTexts[i]!.Transform.Parent!.GetComponent<CToggle>(), isLevel);
            if (isLevel)
            {
                m_cTexts[i]!.text = API.Text.GetUIString(StringUtils.ToStringNonAlloc(m_prevLevels[i]));
            }
        }
        LowerTop(ROW * (LENGTH - Math.Clamp(highest - BEFORE_FIRST, 1, LENGTH)));
    }

    /// <summary>A new player has few levels: the card is as high as they need, and its foot stays where the thumb is.</summary>
    private void LowerTop(float distance)
    {
        RectTransform card = GetChild<RectTransform>("Root/Skin")!;
        card.Size -= new Vector2(0f, distance);
        card.AnchoredPosition -= new Vector2(0f, distance / 2f);
        GetChild<RectTransform>("Root/BtnClose")!.AnchoredPosition -= new Vector2(0f, distance);
        GetChild<RectTransform>("Root/CToggleGroup")!.AnchoredPosition -= new Vector2(0f, distance);
    }

    protected override void OnClickStartHandler()
    {
        int chosen = m_tgpCToggleGroup!.selectIndex;
        // Without any level the first toggle is on and hidden.
        if (chosen >= 0 && m_prevLevels[chosen] > BEFORE_FIRST)
        {
            EnterLevel(FightMapType.NormalScene, m_prevLevels[chosen], m_cToggleLoop!.isOn);
        }
    }
}
