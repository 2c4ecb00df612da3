namespace GameLogic.Data;

/// <summary>A cell "key:value,value,...".</summary>
public abstract class KeyList<T> : CustomKeyValue where T : IParsable<T>
{
    private int m_key;

    public int ItemName => m_key;

    public T[] ItemVaule { get; private set; } = [];

    public override bool SetValue(string strValue)
    {
        if (string.IsNullOrEmpty(strValue))
        {
            return true;
        }
        if (strValue.Split(':') is not [string key, string list, ..])
        {
            return false;
        }
        bool isRead = Read(key, out m_key);
        string[] parts = list.Split(',');
        ItemVaule = new T[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            isRead &= Read(parts[i], out ItemVaule[i]);
        }
        return isRead;
    }
}

public class IFL_KeyValue : KeyList<float>;

public class IIL_KeyValue : KeyList<int>;
