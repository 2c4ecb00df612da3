namespace Velmora.Lanuch.Manager;

public partial class TextManager
{
    /// <summary>Whether something of what was loaded last is missing; the log says what.</summary>
    public bool IsIncomplete { get; private set; }

    /// <summary>Loads the texts of a language and calls back once all four assets are there or known to be missing.</summary>
    public void Init(string uistring, string systemstring, string taskstring, string filterstring, Action? callBack)
    {
        IsIncomplete = false;
        int left = 4;
        Load(uistring, text => m_uiStringDict = ReadTable(text), OnRead);
        Load(systemstring, text => m_systemStringDict = ReadTable(text), OnRead);
        Load(taskstring, text => m_taskStringDict = ReadTable(text), OnRead);
        Load(filterstring, InitFilter, OnRead);

        void OnRead()
        {
            if (--left == 0)
            {
                callBack?.Invoke();
            }
        }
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

    private void Load(string path, Action<string> read, Action onRead)
    {
        if (string.IsNullOrEmpty(path))
        {
            // LoadAssetAsync never calls back for an empty path.
            Read(path, null, read, onRead);
            return;
        }
        AssetSystem.Ins.LoadAssetAsync(path, isResident: false, (oAsset, strFileName, _) =>
        {
            Read(strFileName, oAsset as TextAsset, read, onRead);
            AssetSystem.Ins.UnloadAsset(strFileName);
        });
    }

    private void Read(string path, TextAsset? asset, Action<string> read, Action onRead)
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
        TextJob textJob = new(() => read(text));
        textJob.AddEventListener(ThreadJob.THREAD_JOB_COMPLETE, _ =>
        {
            IsIncomplete |= textJob.resultState != ThreadJob.State.Succeed;
            onRead();
        });
        ThreadPools.Ins.Push(textJob);
    }

    /// <summary>Reads one of the assets on another thread.</summary>
    private sealed class TextJob(Action action) : ThreadJob
    {
        public override State Execute()
        {
            action();
            return State.Succeed;
        }
    }
}
