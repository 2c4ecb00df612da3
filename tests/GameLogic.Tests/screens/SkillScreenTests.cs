using GameLogic.Screens;
using GameLogic.Server;
using Velmora.BasicLib.Store;
using Velmora.Engine;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public sealed class SkillScreenTests : IDisposable
{
    private readonly PanelGame _game = new();
    private readonly Fight _fight = new();
    private readonly List<string> _asked = [];

    public SkillScreenTests()
    {
        API.DataService.Init();
        API.DataService.OpenEntryService();
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("AItem_AstCopyFlight")]
    [InlineData("AItem_AstMoreShots")]
    [InlineData("AItem_AstFarWind")]
    [InlineData("AItem_AstWideSky")]
    [InlineData("AItem_AstHeavyHand")]
    [InlineData("AItem_AstFrostHeart")]
    [InlineData("AItem_AstCompanion")]
    public void Descriptions_of_assist_skills_have_all_their_numbers(string itemId)
    {
        AssistSkillItem item = new();
        item.ReadStore(ItemUtils.GetItemInfo(itemId));
        string[] values = ItemUtils.GetAssistSkillParms(item);
        foreach (string language in (string[])["English", "China"])
        {
            string[] lines = [.. Resources.Load<TextAsset>($"Languages/{language}/Language/UiString")!.Text.Split('\n').Where(line => line.StartsWith(itemId + "_Desc=") || line.StartsWith(itemId + "_Abb="))];
            Assert.Equal(2, lines.Length);
            // It throws when the text wants more numbers than there are.
            Array.ForEach(lines, line => string.Format(System.Globalization.CultureInfo.InvariantCulture, line, values));
        }
    }

    [Theory]
    [InlineData(10_000L, 1)]
    [InlineData(0L, 0)]
    public void Hasty_taps_buy_once_and_only_what_can_be_paid(long gold, int bought)
    {
        ((PlayerProp)_fight.Hero.unitProp).gold = gold;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_STORE_BUY_EQUIP, store => _asked.Add($"{store.GetInt(0)}"));
        API.UIService.Open<EquipStorePanelService>(null);
        _game.Settle();
        SceneObject buy = PanelGame.Find("EquipStorePanel", "Root/background/SuitLoopScrollRect").GetComponentsInChildren<EquipStoreSuitCell>()[0].SceneObject.FindChild("btnBuy")!;
        for (int i = 0; i < 5; i++)
        {
            buy.GetComponent<CButton>()!.onClick.Raise();
        }
        _game.Settle();
        for (int i = 0; i < 5 && API.Gui.HasPanel("NorPopPanel"); i++)
        {
            Hands.Tap(PanelGame.Find("NorPopPanel", "Root/Box/Answers/btnSure"));
            _game.Settle();
        }
        Assert.Equal(bought, _asked.Count);
    }

    [Fact]
    public void An_assist_skill_comes_out_of_the_sheet_and_goes_in_again()
    {
        UsedSkill skill = _fight.Give("SItem_FireBall", 0, "AItem_AstFarWind");
        API.UIService.Open<SkillPanelService>(VarStore.CreateVarStore().AddInt64(skill.mainSkillUId).AddString("SItem_FireBall"));
        _game.Settle();
        foreach ((string button, bool isIn) in ((string, bool)[])[("BtnUnUse", false), ("BtnUse", true)])
        {
            Hands.Tap(PanelGame.Find("SkillPanel", "Root/SkillConfig/SkillSets1/Enhanced1"));
            _game.Settle();
            Hands.Tap(PanelGame.Find("AssistSkillSelectPanel", "Root/LoopScroll Rect").GetComponentsInChildren<AssistSkillCell>()[0].SceneObject.FindChild(button)!);
            _game.Settle();
            Assert.Equal(isIn, skill.mainSkillItem.hasAssist);
            Assert.Equal(isIn ? 1f : 0f, PanelGame.Find("SkillPanel", "Root/EnhanceDesc/Effect1").Transform.LocalScale.X);
        }
    }
}
