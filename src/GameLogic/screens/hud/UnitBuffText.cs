namespace GameLogic.Screens;

/// <summary>Names a buff where its unit has got it, and stays there.</summary>
public class UnitBuffText : PlayerRestoreHp
{
    public override void Load(string content, Transform? headTrans) =>
        Load("UnitBuffText", (int)AtkType.None, content, headTrans == null ? default : headTrans.Position);

    public override void Destroy() => ObjectPoolEx<UnitBuffText>.Release(this);
}
