namespace GameLogic.Data;

/// <summary>A cell "key:value".</summary>
public abstract class KeyValue<TKey, TValue> : CustomKeyValue where TKey : IParsable<TKey> where TValue : IParsable<TValue>
{
    private TKey m_key;
    private TValue m_value;

    protected KeyValue()
    {
        // 0, or the empty text.
        Read("", out m_key);
        Read("", out m_value);
    }

    public TKey ItemName => m_key;

    public TValue ItemVaule => m_value;

    public override bool SetValue(string strValue) =>
        string.IsNullOrEmpty(strValue)
        || (strValue.Split(':') is [string key, string value, ..] && Read(key, out m_key) & Read(value, out m_value));
}

public class SI_KeyValue : KeyValue<string, int>;

public class SF_KeyValue : KeyValue<string, float>;

public class SS_KeyValue : KeyValue<string, string>;

public class II_KeyValue : KeyValue<int, int>;

public class IF_KeyValue : KeyValue<int, float>;

public class IS_KeyValue : KeyValue<int, string>;

public class FF_KeyValue : KeyValue<float, float>;
