namespace GameLogic.Screens;

/// <summary>A word about what has happened to the hero.</summary>
public class PlayerRestoreMp : PlayerRestoreHp
{
    /// <param name="content">The key of the word in UiString.</param>
    public override void Load(string content, Transform? headTrans) =>
        Load("PlayerRestoreMp", (int)AtkType.None, API.Text.GetUIString(content), Follow(headTrans));

    public override void Destroy() => ObjectPoolEx<PlayerRestoreMp>.Release(this);
}
