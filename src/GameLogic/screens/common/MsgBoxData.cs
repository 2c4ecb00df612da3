namespace GameLogic.Screens;

/// <summary>A question for the player, as the message box gets it.</summary>
public class MsgBoxData(
    int mType, string mTile, Action<VarStore?>? mOnSureCall, VarStore? mOnSureParams, Action<VarStore?>? mOnCancelCall, VarStore? mOnCancelParams, VarStore? mOnOtherParams)
{
    /// <summary>A number of <see cref="PopWindowType"/>.</summary>
    public int Type { get; set; } = mType;

    /// <summary>What the box says.</summary>
    public string Tile { get; set; } = mTile;

    public Action<VarStore?>? OnSureCall { get; set; } = mOnSureCall;

    public Action<VarStore?>? OnCancelCall { get; set; } = mOnCancelCall;

    public VarStore? OnSureParams { get; set; } = mOnSureParams;

    public VarStore? OnCancelParams { get; set; } = mOnCancelParams;

    /// <summary>Further data for special boxes; the ordinary one ignores it.</summary>
    public VarStore? OnOtherParams { get; set; } = mOnOtherParams;
}
