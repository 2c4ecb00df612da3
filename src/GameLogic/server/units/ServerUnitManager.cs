using GameLogic.Client.Messages;
using System.Numerics;

namespace GameLogic.Server;

/// <summary>All units of the server inside the game: the hero, the monsters of the level by their rooms, and the partners.</summary>
public partial class ServerUnitManager : Singler<ServerUnitManager>, ISingler
{
    /// <summary>In the order in which they came.</summary>
    private readonly List<ServerProp> m_unitProps = [];
    private readonly Dictionary<int, List<ServerProp>> m_monsterDics = [];
    private readonly List<ServerProp> m_partnerPorps = [];

    /// <summary>The hero; null before the login and after a reset.</summary>
    public ServerPlayerProp? playerProp { get; private set; }

    /// <summary>Counts the levels. What was asked of the game server for an older one changes nothing in this one.</summary>
    public int levelNumber { get; private set; }

    public virtual void OnInit()
    {
    }

    /// <summary>Entering and leaving a level begin a new number; see <see cref="levelNumber"/>.</summary>
    public void BeginLevelNumber() => levelNumber++;

    /// <summary>Gives up all units, the hero too.</summary>
    public void Reset() => throw new NotImplementedException();

    /// <summary>Gives up the level's monsters, the partners and the affixes. The hero stays.</summary>
    public void Clear() => throw new NotImplementedException();

    public void Add(ServerProp unit) => throw new NotImplementedException();

    public void Remove(ServerProp unit) => throw new NotImplementedException();

    public void Remove(string uniqueId) => throw new NotImplementedException();

    public ServerProp? Get(string uniqueId) => throw new NotImplementedException();

    public ServerPlayerProp CreatePlayer(G2C_GetUserInfo userInfo) => throw new NotImplementedException();

    /// <summary>Gives the hero the buffs of his level.</summary>
    public void PlayerLoadBuff() => throw new NotImplementedException();

    /// <summary>Brings the hero back to life and to full health, with nothing but the buffs of his level and his equipment.</summary>
    public void ResetPlayer() => throw new NotImplementedException();

    /// <summary>Answers what happens to the hero, until his death.</summary>
    public void Listener() => throw new NotImplementedException();

    /// <summary>Takes over what the game server says of the hero.</summary>
    public void LoadProtoBaseProp(G2C_RefreshBaseProp message) => throw new NotImplementedException();

    /// <summary>Takes over where the client's units are.</summary>
    public void UpdateClientInfo(VarStore varStore) => throw new NotImplementedException();

    /// <summary>A monster with the level's affixes; null when there is no such row.</summary>
    public ServerMonsterProp? CreateMonster(string monsterId, int gateIndex, int gateLevel, Vector3 pos) => throw new NotImplementedException();

    /// <summary>One of the monsters that the level has.</summary>
    public ServerMonsterProp? CreateMonster(int mapType, int level, int gateIndex, Vector3 pos) => throw new NotImplementedException();

    /// <summary>Whether the gate has no monster left then.</summary>
    public bool RemoveGateMonster(int gateIndex, string uniqueId) => throw new NotImplementedException();

    public ServerPartnerProp? CreatePartner(string modelId, Vector3 position) => throw new NotImplementedException();

    public bool RemovePartner(string uniqueId) => throw new NotImplementedException();

    /// <summary>Draws one of the level's monsters; empty when the draw names none.</summary>
    public string GetLevelInfoIndex(int mapType, int level) => throw new NotImplementedException();

    /// <summary>Draws the affixes of the level's monsters and tells the client.</summary>
    public void RandomLevelBuff(int mapType, int level) => throw new NotImplementedException();
}
