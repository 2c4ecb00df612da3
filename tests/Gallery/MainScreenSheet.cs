using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Screens;
using Velmora.BasicLib.Store;

namespace Velmora.Gallery;

/// <summary>The town behind the main screen: a new player in it, and one who has everything.</summary>
internal sealed class MainScreenSheet : ScreensSheet
{
    private static readonly string[] s_buffs =
    [
        "Buff_Burn", "Buff_Chill", "Buff_Stun", "Buff_Curse", "Buff_Venom", "Buff_Rage", "Buff_StoneSkin", "Buff_Thorns", "Buff_Breath",
        "Buff_Blaze", "Buff_Breath", "Buff_Burn",
    ];

    protected override int Height => 960;

    protected override void DrawScreens()
    {
        Fight fight = OpenTown();
        PlayerProp hero = (PlayerProp)fight.Hero.unitProp;
        hero.userName = API.Text.GetUIString("Name_Merchant");
        API.UIService.OpenGround<MainPanelService>();
        Say("2", "Nefer", "Welcome!");
        Settle();

        hero.userName = "WWWWWWWWWWWW";
        (hero.hpValue, hero.maxHpValue, hero.mpValue, hero.maxMpValue) = (6_543_210, 9_999_999, 88_888, 99_999);
        (hero.exp, hero.needLevelExp, hero.level, hero.gold) = (1_234_567, 9_999_999, 100, 123_456_789_012);
        Say("2", "Nefer", "Who comes to the Tomb of the King? We need one more, and I have brought enough bread for everybody, even for the cat.");
        Say("1", hero.userName, "Me.");
        Say("3", "哈托尔", "我刚刚得到了<link=3,77><b><u>[太阳之舌]</u></b></link>！<color=#FF0000>");
        Say("1", hero.userName, "Look: <link=1,42><b><u>[Tongue of the Sun]</u></b></link>");
        API.DataService.mailData!.mailVos.Add(new MailVo());
        API.GameEvent.Send(GameEventId.MAIL_REFRESH, null);
        Array.ForEach(s_buffs, buff => API.DataService.buffData!.AddBuff(buff));
        API.GameEvent.Send(GameEventId.PLAYER_PROP_LEVEL_UP, VarStore.CreateVarStore().AddInt(hero.level));
        API.GameEvent.Send(GameEventId.GOLD_REFRESH_FINISHED, VarStore.CreateVarStore().AddInt64(hero.gold));
        fight.Hero.DispatchEvent(UnitProp.PROP_REFRESH, null);
        Run(0.6f);
        Settle();
    }

    private static void Say(string id, string name, string content) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHAT_INFO, VarStore.CreateVarStore().AddString(id).AddString("").AddString(name).AddString(content).AddInt64(0));
}
