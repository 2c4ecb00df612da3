namespace GameLogic.Server;

/// <summary>Into which main skills the player's assist skills are inlaid. The game server does not know, so it is saved on this device.</summary>
public class ServerAssistManager : Singler<ServerAssistManager>, ISingler
{
    public const string PATH = "AssistManager";

    private SerializerDic<long, AssistInfo> m_serializerDic = [];

    public virtual void OnInit()
    {
    }

    public void Load(long playerUid) => m_serializerDic = PlayerStorage.Load<SerializerDic<long, AssistInfo>>(PATH, playerUid);

    public void Set(long assistUid, long mainSkillUid, int index)
    {
        m_serializerDic[assistUid] = new AssistInfo { mainSkillUID = mainSkillUid, index = index };
        m_serializerDic.SetDataDirty();
    }

    /// <summary>The main skill in which the assist skill sits; 0 for none.</summary>
    public long GetMainSkillUid(long assistUid) => m_serializerDic.TryGetValue(assistUid, out AssistInfo? info) ? info.mainSkillUID : 0;

    /// <summary>Its place there; -1 for none.</summary>
    public int GetIndex(long assistUid) => m_serializerDic.TryGetValue(assistUid, out AssistInfo? info) ? info.index : -1;

    public void Remove(long assistUid)
    {
        if (m_serializerDic.ContainsKey(assistUid))
        {
            m_serializerDic.Remove(assistUid);
        }
    }

    /// <summary>Forgets the player. His storage is not cleared, for that would be saved.</summary>
    public void Reset() => m_serializerDic = [];

    /// <summary>Where an assist skill sits. Its fields are saved under their names.</summary>
    public class AssistInfo
    {
        public long mainSkillUID;
        public int index;
    }
}
