using System.Numerics;

namespace GameLogic.Combat;

public partial class UnitManager
{
    public Player CreatePlayer(PlayerProp roleProp, DynamicProp dyProp, UsedSkillGroup skillGroup) => throw new NotImplementedException();

    /// <summary>Puts a monster into the world from the three records of the server. It begins to act by itself; none when there is no such figure.</summary>
    public MonsterWarp? CreateMonster(VarStore data, VarStore dyData, VarStore skilldata, Vector3 position, int level, Transform? parent = null) => throw new NotImplementedException();

    /// <inheritdoc cref="CreateMonster"/>
    public PartnerWarp? CreatePartner(VarStore data, VarStore dyData, VarStore skilldata, Vector3 position, Transform? parent = null) => throw new NotImplementedException();

    /// <summary>Gives the monster's records and figure back. It stays registered.</summary>
    public void ClearMonster(MonsterWarp warp) => throw new NotImplementedException();

    public void DestroyMonster(MonsterWarp warp) => throw new NotImplementedException();

    public void ClearPartner(PartnerWarp warp) => throw new NotImplementedException();

    public void DestroyPartner(PartnerWarp warp) => throw new NotImplementedException();

    public void ClearPlayer(PlayerWarp warp) => throw new NotImplementedException();

    public void DestroyPlayer(PlayerWarp warp) => throw new NotImplementedException();
}
