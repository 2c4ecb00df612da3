namespace Velmora.Lanuch.Manager;

public partial class TextManager
{
    private Action? m_loadCallBack;

    /// <summary>A bit for each asset that is still to come.</summary>
    private int m_isComplete;

    public enum StringType
    {
        UI,
        SYSTEM,
        TASK,
        FILTER,
    }

    /// <summary>Whether something of what was loaded last is missing; the log says what.</summary>
    public bool IsIncomplete { get; private set; }

    /// <summary>Loads the texts of a language and calls back once all four assets are there or known to be missing.</summary>
    public void Init(string uistring, string systemstring, string taskstring, string filterstring, Action? callBack)
    {
        m_loadCallBack = callBack;
        m_isComplete = 0b1111;
        IsIncomplete = false;
        Load(StringType.UI, uistring, text => m_uiStringDict = ReadTable(text));
        Load(StringType.SYSTEM, systemstring, text => m_systemStringDict = ReadTable(text));
        Load(StringType.TASK, taskstring, text => m_taskStringDict = ReadTable(text));
        Load(StringType.FILTER, filterstring, InitFilter);
    }

    /// <summary>Adds the entries of a table's text: lines "key=value" that end in CR LF. "[n]" is a new line, "${key}" the text of an earlier entry.</summary>
    public void ReadString(string? strText, Dictionary<int, string> DictMap)
    {
        foreach (string line in Lines(strText))
        {
            if (line.Split('=', 2, StringSplitOptions.RemoveEmptyEntries) is not [string key, string value])
            {
                continue;
            }
            int hash = StringHash.Of(key);
            if (DictMap.ContainsKey(hash))
            {
                LogUtils.Log("the key is echo in local file!!! please check the key = ", key);
                continue;
            }
            if (!value.StartsWith("${", StringComparison.Ordinal) || !value.EndsWith('}'))
            {
                value = value.Replace("[n]", "\n");
            }
            else if (DictMap.TryGetValue(StringHash.Of(value[2..].TrimEnd('}')), out string? referenced))
            {
                value = referenced;
            }
            else
            {
                LogUtils.Error("Text read string failed, not find reference key.key=", key);
            }
            DictMap.Add(hash, value);
        }
    }

    private static string[] Lines(string? text) => text?.Split("\r\n", StringSplitOptions.RemoveEmptyEntries) ?? [];

    private Dictionary<int, string> ReadTable(string text)
    {
        Dictionary<int, string> table = [];
        ReadString(text, table);
        return table;
    }

    private void InitFilter(string text)
    {
        if (text.Length > 0)
        {
            m_filterCheck = new ContentCheck(new WordsLibrary(Lines(text)));
        }
    }

    private void Load(StringType type, string path, Action<string> read)
    {
        if (string.IsNullOrEmpty(path))
        {
            // Nobody would ever call back.
            Read(type, path, null, read);
            return;
        }
        AssetSystem.Ins.LoadAssetAsync(path, isResident: false, (oAsset, strFileName, _) =>
        {
            Read(type, strFileName, oAsset as TextAsset, read);
            AssetSystem.Ins.UnloadAsset(strFileName);
        });
    }

    private void Read(StringType type, string path, TextAsset? asset, Action<string> read)
    {
        string text = "";
        if (asset == null)
        {
            LogUtils.Warning("Config error , not found string! strFileName = ", path);
            IsIncomplete = true;
        }
        else
        {
            text = asset.Text;
        }
        TextJob textJob = ObjectPoolEx<TextJob>.Get();
        textJob.type = type;
        textJob.action = () => read(text);
        textJob.AddEventListener(ThreadJob.THREAD_JOB_COMPLETE, OnThreadJobCompleteHandler);
        ThreadPools.Ins.Push(textJob);
    }

    private void OnThreadJobCompleteHandler(VarStore varStore)
    {
        TextJob textJob = (TextJob)varStore.GetObject();
        IsIncomplete |= textJob.resultState != ThreadJob.State.Succeed;
        m_isComplete &= ~(1 << (int)textJob.type);
        textJob.RemoveEventListeners();
        ObjectPoolEx<TextJob>.Release(textJob);
        if (m_isComplete == 0)
        {
            m_loadCallBack?.Invoke();
        }
    }

    /// <summary>Reads one of the assets on another thread.</summary>
    public class TextJob : ThreadJob, IPool
    {
        public Action? action;
        public StringType type;

        public override State Execute()
        {
            action?.Invoke();
            return State.Succeed;
        }

        public void Instance()
        {
        }

        public void Allocate()
        {
        }

        public void Recycle()
        {
            action = null;
            resultState = State.None;
        }
    }
}
