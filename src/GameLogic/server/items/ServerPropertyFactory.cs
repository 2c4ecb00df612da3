namespace GameLogic.Server;

/// <summary>The names by which tables and the game server speak of what equipment adds.</summary>
public class ServerPropertyFactory : Singler<ServerPropertyFactory>, ISingler
{
    private readonly Dictionary<string, Bonus> m_serverEquipAttrFields = [];

    public virtual void OnInit()
    {
    }

    /// <summary>Comes once, before the first equipment.</summary>
    public void Load()
    {
        foreach (Bonus bonus in Enum.GetValues<Bonus>())
        {
            m_serverEquipAttrFields.Add(bonus.ToString(), bonus);
        }
    }

    /// <summary>What an attribute with this name adds to; null when there is none.</summary>
    public Bonus? GetEquipAttrFieldInfo(string name) => m_serverEquipAttrFields.TryGetValue(name, out Bonus bonus) ? bonus : null;
}
