using System.Numerics;

namespace GameLogic.Server;

/// <summary>Reports kills to the game server and tells the client what lies on the ground then.</summary>
public class ServerDropItemManager : Singler<ServerDropItemManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    /// <summary>Ends when the drops have been told, or when there is nothing to tell.</summary>
    /// <param name="monsterId">The key of the monster's row.</param>
    public Task Drop(string monsterId, int gateLevel, Vector3 monsterPos) => throw new NotImplementedException();
}
