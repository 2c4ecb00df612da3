using GameLogic.Client;
using GameLogic.Client.Messages;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Velmora.Backend;

/// <summary>Who answers which request.</summary>
internal static class Handlers
{
    private static readonly Dictionary<MessageDescriptor, Func<Turn, IMessage, IMessage>> s_beforeTheGate = new()
    {
        [C2R_Login.Descriptor] = Of<C2R_Login>(Entrance.Login),
        [C2G_LoginGate.Descriptor] = Of<C2G_LoginGate>(Entrance.LoginGate),
        [C2R_Ping.Descriptor] = Of<C2R_Ping>(Entrance.Ping),
    };

    private static readonly Dictionary<MessageDescriptor, Func<Turn, IMessage, IMessage>> s_forHeroes = new()
    {
        [C2G_LogoutGame.Descriptor] = Of<C2G_LogoutGame>(Entrance.LogoutGame),
        [C2G_GetUserInfo.Descriptor] = Of<C2G_GetUserInfo>(Persons.GetUserInfo),
        [C2G_ChangeUserName.Descriptor] = Of<C2G_ChangeUserName>(Persons.ChangeUserName),
        [C2G_RefreshGuidance.Descriptor] = Of<C2G_RefreshGuidance>(Persons.RefreshGuidance),
        [C2G_OfflineAward.Descriptor] = Of<C2G_OfflineAward>(Persons.OfflineAward),
        [C2G_GetGateLevelRank.Descriptor] = Of<C2G_GetGateLevelRank>(Persons.GetGateLevelRank),
        [C2G_EnterFightScene.Descriptor] = Of<C2G_EnterFightScene>(Fights.EnterFightScene),
        [C2G_PlayerDead.Descriptor] = Of<C2G_PlayerDead>(Fights.PlayerDead),
        [C2G_KillMonster.Descriptor] = Of<C2G_KillMonster>(Fights.KillMonster),
        [C2G_PickDropItem.Descriptor] = Of<C2G_PickDropItem>(Fights.PickDropItem),
        [C2G_PassGate.Descriptor] = Of<C2G_PassGate>(Fights.PassGate),
        [C2G_GateGift.Descriptor] = Of<C2G_GateGift>(Fights.GateGift),
        [C2G_UseProps.Descriptor] = Of<C2G_UseProps>(Goods.UseProps),
        [C2G_FastSell.Descriptor] = Of<C2G_FastSell>(Goods.FastSell),
        [C2G_StoreBuyEquip.Descriptor] = Of<C2G_StoreBuyEquip>(Goods.StoreBuyEquip),
        [C2G_StoreBuySkill.Descriptor] = Of<C2G_StoreBuySkill>(Goods.StoreBuySkill),
        [C2G_GetOtherEquip.Descriptor] = Of<C2G_GetOtherEquip>(Goods.GetOtherEquip),
        [C2G_MailList.Descriptor] = Of<C2G_MailList>(Mails.MailList),
        [C2G_MailDetails.Descriptor] = Of<C2G_MailDetails>(Mails.MailDetails),
        [C2G_MailAcceptItem.Descriptor] = Of<C2G_MailAcceptItem>(Mails.MailAcceptItem),
        [C2G_GetAllMailItem.Descriptor] = Of<C2G_GetAllMailItem>(Mails.GetAllMailItem),
        [C2G_DeleteAllMailItem.Descriptor] = Of<C2G_DeleteAllMailItem>(Mails.DeleteAllMailItem),
        [C2G_Mail.Descriptor] = Of<C2G_Mail>(Mails.Mail),
        [C2G_Chat.Descriptor] = Of<C2G_Chat>(Chats.Chat),
        [C2G_ChatCache.Descriptor] = Of<C2G_ChatCache>(Chats.ChatCache),
    };

    /// <summary>The reply to a request. Requests without a handler fail.</summary>
    public static IMessage Answer(Turn turn, IMessage request) =>
        s_beforeTheGate.TryGetValue(request.Descriptor, out Func<Turn, IMessage, IMessage>? handler)
        || (turn.Player.Hero != 0 && s_forHeroes.TryGetValue(request.Descriptor, out handler))
            ? handler(turn, request)
            : throw new SessionException(ErrorCode.ERR_RpcFail);

    private static Func<Turn, IMessage, IMessage> Of<T>(Func<Turn, T, IMessage> handler) where T : IMessage => (turn, request) => handler(turn, (T)request);
}
