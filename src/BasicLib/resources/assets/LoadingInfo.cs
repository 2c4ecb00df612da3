namespace Velmora.BasicLib.Assets;

/// <summary>An asset on its way, and all who wait for it.</summary>
public class LoadingInfo(string fileName)
{
    /// <summary>The asset's key.</summary>
    public string strFileName { get; } = fileName;

    /// <summary>The engine's part of the load; null until it has begun.</summary>
    public AssetRequest? resReq { get; internal set; }

    internal List<(AssetCallback? Callback, VarStore? VarStore)> Waiting { get; } = [];
}
