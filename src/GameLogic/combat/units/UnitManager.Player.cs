using System.Numerics;

namespace GameLogic.Combat;

// Without a hero these do nothing, unless they say otherwise.
public partial class UnitManager
{
    private PlayerWarp? m_playerWarp;

    /// <summary>The hero; none before the first login.</summary>
    public Player? player => m_playerWarp == null ? null : m_playerWarp.player;

    /// <summary>Lets the hero appear in a beam of light. Needs a hero.</summary>
    /// <param name="action">Called after so many seconds.</param>
    public void ShowPlayer(float interval, Action? action) => throw new NotImplementedException();

    /// <summary>Lets the hero vanish in a beam of light. Needs a hero.</summary>
    /// <param name="action">Called after so many seconds.</param>
    public void HidePlayer(float interval, Action? action) => throw new NotImplementedException();

    public void SetPlayerActive(bool active) => throw new NotImplementedException();

    /// <summary>Starts or stops the hero's tree.</summary>
    public void SetBehavior(bool active) => throw new NotImplementedException();

    public void ResetPlayer() => throw new NotImplementedException();

    /// <summary>Gives the hero into the player's hands, or lets him go by himself.</summary>
    public void SetOperator(bool manual) => throw new NotImplementedException();

    /// <param name="cell">A unit of the world.</param>
    public void SetPosition(Vector2Int cell) => throw new NotImplementedException();

    public void SetPosition(Vector3 position) => throw new NotImplementedException();

    public void SetDestination(Vector3 position) => throw new NotImplementedException();

    /// <summary>Chooses where the hero will stand when he comes home from this kind of fight. Works without a hero, too.</summary>
    /// <param name="mapType">One of <see cref="FightMapType"/>.</param>
    public void PreSetPos(int mapType) => throw new NotImplementedException();

    /// <summary>Puts the hero where <see cref="PreSetPos"/> has said.</summary>
    public void SetDefaltPos() => throw new NotImplementedException();

    /// <summary>Brings the hero back to life, with the records of the server's answer.</summary>
    public void Resurrection(VarStore varStore) => throw new NotImplementedException();
}
