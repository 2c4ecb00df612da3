namespace GameLogic.Screens;

/// <summary>A level that can be chosen. Choosing it raises int map type.</summary>
public class MapChooseCell : SharpScrollCell
{
    private CToggle? m_togToggle;
    private CText? m_txtLabel;
    private CImage? m_icon;
    private GameLevelConfigInfo? m_levelInfo;

    public override void Init()
    {
        base.Init();
        m_togToggle = GetChild<CToggle>("Toggle");
        m_txtLabel = GetChild<CText>("Toggle/Label");
        m_icon = GetChild<CImage>("Toggle/Icon");
        m_togToggle!.onValueChanged.Add(OnToggleHandler);
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        // Until the new level is shown, changes of the toggle are not the player's.
        m_levelInfo = null;
        if (data is GameLevelConfigInfo level)
        {
            m_txtLabel!.text = API.Text.GetUIString("UI_MapChoosePanel_" + StringUtils.ToStringNonAlloc(level.levelID));
            m_icon!.ChangeSprite("MapType" + StringUtils.ToStringNonAlloc(level.mapType));
            m_togToggle!.ToggleIndex = level.levelID;
            // A tap never turns the chosen level off, but a row that shows another one now may leave none that is on.
            m_togToggle.Group!.AllowSwitchOff = true;
            m_togToggle.isOn = selected;
            m_togToggle.Group.AllowSwitchOff = false;
            m_levelInfo = level;
        }
    }

    public override void Destroy()
    {
        if (m_togToggle != null)
        {
            m_togToggle.onValueChanged.Remove(OnToggleHandler);
        }
        base.Destroy();
    }

    private void OnToggleHandler(bool isOn)
    {
        if (isOn && m_levelInfo is not null)
        {
            DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddInt(m_levelInfo.mapType));
        }
    }
}
