namespace GameLogic.Data;

/// <summary>Loads <see cref="GameConfig"/> and keeps it.</summary>
public class ConfigManager : Singler<ConfigManager>, ISingler
{
    /// <summary>Null until they are loaded.</summary>
    public GameConfig? gameConfig { get; set; }

    public void OnInit()
    {
    }

    public void Load() => SerializerManager.Ins.GetSerializerAsync<GameConfig>(OnLoadSerializerComplete);

    public void OnLoadSerializerComplete(string name, Serializer? table, VarStore store) => gameConfig = table as GameConfig;
}
