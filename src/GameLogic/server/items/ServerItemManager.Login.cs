using GameLogic.Client.Messages;

namespace GameLogic.Server;

// Where the player's items go when he comes into the game.
public partial class ServerItemManager
{
    /// <summary>What has a saved location at which nothing can lie. <see cref="Settle"/> finds a place for it.</summary>
    private readonly List<ServerItemInfo> m_unplaced = [];

    /// <summary>Makes all that the player owns and puts it where he had it: into the bag, on himself, into his main skills.</summary>
    public void Load(G2C_GetUserInfo userInfo) => throw new NotImplementedException();

    /// <summary>
    /// Brings the locations into line with what the skill slots, the main skills and the worn equipment really hold, once the
    /// slots are there: all of that is in use, everything else lies in the bag. The files of a player may be of different ages.
    /// </summary>
    /// <param name="isSlotted">Whether a slot holds the main skill with this id.</param>
    public void Settle(Predicate<long> isSlotted) => throw new NotImplementedException();
}
