namespace GameLogic.Data;

/// <summary>Receives a table, null when it could not be loaded. The payload is valid only during the call.</summary>
public delegate void OnSerializerLoaded(string strSerializerName, Serializer? serializer, VarStore varStore);
