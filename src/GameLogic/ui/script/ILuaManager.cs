namespace GameLogic.UI;

/// <summary>What the script of a manager offers.</summary>
public interface ILuaManager
{
    /// <summary>Runs once, before all others; says whether it has done its part and gives the script's own data.</summary>
    bool Create(ref LuaTable? self);

    void Destory();
}

public interface ILuaSceneManager : ILuaManager
{
    void Init();

    /// <summary>Runs before the service of the scene starts.</summary>
    /// <param name="type">A number of SceneType.</param>
    void OnEnterScene(int type, VarStore? store);

    /// <summary>Runs before anything of the scene is given up.</summary>
    void OnLeaveScene(int type);

    void ResetGame();

    void GoBackLogin();
}

public interface ILuaDataManager : ILuaManager
{
    void LoginOpen();

    void LoginClose();

    void OpenEntryService();

    void CloseEntryService();

    void Reset();
}
