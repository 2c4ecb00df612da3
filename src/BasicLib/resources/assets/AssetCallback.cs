namespace Velmora.BasicLib.Delegate;

/// <summary>Receives an asset, null when it could not be loaded, with its key and the payload of the request, which still belongs to whoever asked.</summary>
public delegate void AssetCallback(EngineObject? oAsset, string strFileName, VarStore varStore);
