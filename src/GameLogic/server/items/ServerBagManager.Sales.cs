using GameLogic.Client.Messages;

namespace GameLogic.Server;

// Sales, which the game server decides. What is in use is never sold, nor a main skill with assist skills in it.
public partial class ServerBagManager
{
    public Task<SellResult> SellSingleEquip(long uniqueId) => SellSingle(GetEquip(uniqueId));

    /// <summary>Sells what the hero has outgrown.</summary>
    public Task<SellResult> SellAllEquips()
    {
        int level = ServerUnitManager.Ins.playerProp!.level;
        return SellAll(m_equips, equip => equip.info.level < level);
    }

    public async Task<SellResult> SellSingleProps(long uniqueId)
    {
        SellResult result = await SellSingle(GetProps(uniqueId));
        return result with { isSucceed = result is { gold: >= 0, errorCode: ErrorCode.ERR_Success } };
    }

    public Task<SellResult> SellAllProps() => SellAll(m_propsList, static _ => true);

    public Task<SellResult> SellSingleMainSkills(long uniqueId) => SellSingleSkill(SkillItemType.Main, uniqueId);

    public Task<SellResult> SellSingleAssistSkills(long uniqueId) => SellSingleSkill(SkillItemType.Assists, uniqueId);

    public Task<SellResult> SellAllMainSkills() => SellAllSkills(SkillItemType.Main);

    public Task<SellResult> SellAllAssistSkills() => SellAllSkills(SkillItemType.Assists);

    private Task<SellResult> SellSingle(ServerItemInfo? item) =>
        item is null or { locatType: LocatType.Use } ? Task.FromResult(SellResult.Nothing) : Sell([item]);

    /// <summary>Also asks the game server when no item fits: the player is shown its refusal.</summary>
    private Task<SellResult> SellAll<T>(List<T> list, Predicate<T> fits) where T : ServerItemInfo =>
        list.Count == 0 ? Task.FromResult(SellResult.Nothing) : Sell(list.FindAll(item => IsForSale(item) && fits(item)));

    private Task<SellResult> SellSingleSkill(SkillItemType skillItemType, long uniqueId)
    {
        ServerSkillItemBase? item = GetSkillItem(uniqueId);
        if (m_skillItems.Count == 0 || (item is not null && (item.skillType != skillItemType || item.locatType == LocatType.Use)))
        {
            return Task.FromResult(SellResult.Nothing);
        }
        return item is null or ServerMainSkillItem { hasAssist: true } ? Task.FromResult(SellResult.Nothing with { errorCode = ErrorCode.ERR_CannotBeSold }) : Sell([item]);
    }

    private Task<SellResult> SellAllSkills(SkillItemType skillItemType)
    {
        List<ServerSkillItemBase> items = m_skillItems.FindAll(item => IsForSale(item) && item.skillType == skillItemType && item is not ServerMainSkillItem { hasAssist: true });
        return items.Count > 0 ? Sell(items) : Task.FromResult(SellResult.Nothing with { errorCode = m_skillItems.Count > 0 ? ErrorCode.ERR_NothingToSell : ErrorCode.ERR_Success });
    }

    /// <summary>Whether the item may be sold together with others. One that is no longer in the tables may not: the player would not notice that it went.</summary>
    private bool IsForSale(ServerItemInfo item) => item is { isKnown: true, locatType: not LocatType.Use } && !m_pending.Contains(item.uniqueId);

    private async Task<SellResult> Sell(IReadOnlyCollection<ServerItemInfo> items)
    {
        C2G_FastSell request = new() { SellItems = { items.Select(static item => new ProtoSellItem { UniqueId = item.uniqueId, ItemType = (int)item.itemType }) } };
        return await Spend<G2C_FastSell>(request, [.. items.Select(static item => item.uniqueId)]) is { } reply ? new SellResult(reply.Gold, reply.SellSucceed, reply.Error) : SellResult.Nothing;
    }
}
