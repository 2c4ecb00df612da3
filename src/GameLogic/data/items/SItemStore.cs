using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>An offer of the skill shop.</summary>
public class SItemStoreInfo
{
    [Key]
    public int id { get; init; }

    [RowOf(typeof(SkillitemInfo))]
    public string skillItemID { get; init; } = "";

    /// <summary>The tab on which it is offered.</summary>
    public int classify { get; init; }

    [Range(0, int.MaxValue)]
    public int price { get; init; }
}

/// <summary>The skill shop, with a page for main skills and one for assist skills.</summary>
[SerializerType(typeof(SItemStoreSerializer), "SItemStore")]
public class SItemStoreSerializer : Serializer
{
    private SItemStoreInfo[] m_mainStoreInfos = [];
    private SItemStoreInfo[] m_assistStoreInfos = [];

    /// <summary>The tabs of the first page, in the order in which they stand there.</summary>
    public int[] mainClassify { get; private set; } = [];

    public int[] assistClassify { get; private set; } = [];

    public override void Destroy()
    {
        m_mainStoreInfos = m_assistStoreInfos = [];
        mainClassify = assistClassify = [];
        base.Destroy();
    }

    public SItemStoreInfo[] GetMainStoreInfos() => m_mainStoreInfos;

    public SItemStoreInfo[] GetAssistStoreInfos() => m_assistStoreInfos;

    public int[] GetMainClassify() => mainClassify;

    public int[] GetAssistClassify() => assistClassify;

    internal override void Read(TableText text)
    {
        text.Values(this);
        m_mainStoreInfos = text.Rows<SItemStoreInfo>("main");
        m_assistStoreInfos = text.Rows<SItemStoreInfo>("assist");
    }
}
