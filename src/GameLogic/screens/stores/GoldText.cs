namespace GameLogic.Screens;

/// <summary>Shows on the text beside it how much gold the hero has.</summary>
public class GoldText : GoldWatcher
{
    protected override void Show(long gold) => SkillTexts.Write(GetComponent<CText>(), StringUtils.ToStringNonAlloc(gold));
}
