namespace GameLogic.Screens;

public class DialoguePanel() : DialogueBasePanel("DialoguePanel")
{
    public override void OnStart()
    {
        m_txtContent = GetChild<CText>("Root/Person/content");
        m_txtName = GetChild<CText>("Root/Person/Title/name");
        m_rawImage = GetChild<CRawImage>("Root/Person/Photo");
        m_rectTitle = GetChild<RectTransform>("Root/Person/Title");
        m_btnMask = BindButtonClick("Mask", OnNextSentence);
        m_btnOver = BindButtonClick("Root/btn", OnClickOver);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        if (varStore is not null && varStore.GetVarType(0) != VarType.VT_NONE)
        {
            m_dialogueInfo = varStore.GetObject() as DialogueInfo;
            UGUIUtility.SetActive(m_btnOver, varStore.GetBool());
            if (m_dialogueInfo is null)
            {
                // Without lines nothing else would close the panel.
                OnClickOver();
                return;
            }
            OnNextSentence();
        }
    }
}
