namespace GameLogic.Lua;

/// <summary>The scenes of the game. Scripts know them by number.</summary>
public enum SceneType : byte
{
    None,
    LoginScene,

    /// <summary>The first fight of a new player.</summary>
    GuideScene,

    /// <summary>The town.</summary>
    MainScene,
    FightScene,
}
