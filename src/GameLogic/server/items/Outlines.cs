namespace GameLogic.Server;

public class ServerEquipManager : Singler<ServerEquipManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    public void ResetPlayer(ServerPlayerProp player, ServerSkillLogic skillLogic) => throw new NotImplementedException();
}
