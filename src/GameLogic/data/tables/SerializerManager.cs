namespace GameLogic.Data;

/// <summary>
/// Gives the design tables by their classes. A table is loaded when it is first asked for and unloaded when nobody has asked
/// for two minutes, unless it is resident.
/// </summary>
public class SerializerManager : Singler<SerializerManager>, ISingler, IUpdate, IDestroy
{
    /// <summary>Frames between one look for idle tables and the next.</summary>
    private const int CHECK_TOTAL = 30;

    private readonly Dictionary<Type, string> m_pathDics = [];
    private readonly HashSet<Type> m_isResidentTypes = [];
    private readonly Dictionary<string, Serializer> m_tables = [];
    private int m_checkCount;

    public void OnInit()
    {
    }

    /// <summary>Learns of all tables and loads the resident ones.</summary>
    public void Load()
    {
        foreach (SerializerTypeAttribute table in AllocUtils.GetAttribute<SerializerTypeAttribute>(typeof(Serializer), typeof(Serializer).Assembly))
        {
            string path = ResourceDefine.SERIALIZER_PATH + table.fileName;
            if (!m_pathDics.TryAdd(table.type, path))
            {
                LogUtils.Error("SerializerManager::Load has already been add type => ", table.type.Name);
            }
            if (table.isResident)
            {
                m_isResidentTypes.Add(table.type);
                GetSerializer(path);
            }
        }
        UpdateManager.Ins.Add(this);
    }

    /// <summary>The table, for use at once; null when it cannot be loaded.</summary>
    public T? GetSerializer<T>() where T : Serializer => m_pathDics.TryGetValue(typeof(T), out string? path) ? GetSerializer(path) as T : null;

    /// <inheritdoc cref="GetSerializer{T}"/>
    public Serializer? GetSerializer(string filePath)
    {
        if (string.IsNullOrEmpty(filePath))
        {
            return null;
        }
        if (!m_tables.TryGetValue(filePath, out Serializer? table))
        {
            table = Make(AssetSystem.Ins.LoadAsset(filePath), filePath);
            if (table == null)
            {
                return null;
            }
            m_tables.Add(filePath, table);
        }
        if (table == null)
        {
            LogUtils.Error(filePath, "Has Exist,But the Value is null ");
            return null;
        }
        table.Reset();
        return table;
    }

    /// <summary>Loads a table that belongs to the caller, who may keep it.</summary>
    public void GetSerializerAsync<T>(OnSerializerLoaded? callback, VarStore? varStore = null) where T : Serializer
    {
        if (m_pathDics.TryGetValue(typeof(T), out string? path))
        {
            GetSerializerAsync(path, callback, varStore);
        }
        else
        {
            callback?.Invoke(typeof(T).FullName!, null, varStore!);
        }
    }

    /// <inheritdoc cref="GetSerializerAsync{T}"/>
    public void GetSerializerAsync(string filePath, OnSerializerLoaded? callback, VarStore? varStore = null)
    {
        if (!string.IsNullOrEmpty(filePath))
        {
            AssetSystem.Ins.LoadAssetAsync(filePath, isResident: false, LoadSerializerAsync, VarStore.CreateVarStore().AddDelegate(callback));
        }
    }

    public void Update()
    {
        if (m_checkCount >= CHECK_TOTAL)
        {
            TimerCheckClear();
            m_checkCount = 0;
        }
        m_checkCount++;
    }

    /// <summary>Unloads all tables; those that are asked for again are loaded again.</summary>
    public void Reset()
    {
        foreach (Serializer table in m_tables.Values)
        {
            table.Destroy();
        }
        m_tables.Clear();
    }

    /// <summary>Ends the registry; tables that somebody still uses live on.</summary>
    public void Destroy()
    {
        UpdateManager.Ins.Remove(this);
        m_tables.Clear();
    }

    private void TimerCheckClear()
    {
        float now = (float)Time.Real;
        foreach ((string path, Serializer table) in m_tables)
        {
            if (!m_isResidentTypes.Contains(table.GetType()) && table.Check(now))
            {
                m_tables.Remove(path);
                table.Destroy();
            }
        }
    }

    private void LoadSerializerAsync(EngineObject? oAsset, string strFileName, VarStore varStore)
    {
        (varStore.GetDelegate() as OnSerializerLoaded)?.Invoke(strFileName, Make(oAsset, strFileName), varStore);
        varStore.Destroy();
    }

    private Serializer? Make(EngineObject? asset, string path)
    {
        TextAsset? text = asset as TextAsset;
        Type? type = m_pathDics.FirstOrDefault(pair => pair.Value == path).Key;
        if (text == null || type is null)
        {
            return null;
        }
        Serializer table = (Serializer)AllocUtils.CreateVar(type);
        table.Read(new TableText(path, text.Text));
        table.Init();
        return table;
    }
}
