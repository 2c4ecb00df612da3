using System.Runtime.Serialization;
using Velmora.BasicLib.Tests;

[assembly: SavedTypes(typeof(SerializerDic<long, Place>), typeof(SerializerDic<long, Binding>), typeof(Place), typeof(Binding), typeof(Belt), typeof(Belt.Pouch))]

namespace Velmora.BasicLib.Tests;

public enum Place
{
    None,
    Use,
    Bag,
}

public class Binding
{
    public long mainSkillUID;
    public int index;
    public string? note;
}

/// <summary>A storage that holds objects with values of their own.</summary>
public class Belt : BaseStorage
{
    private Pouch?[] m_pouches = new Pouch?[3];

    public Belt(params Pouch?[] pouches) => pouches.CopyTo(m_pouches, 0);

    protected Belt(SerializationInfo info, StreamingContext context) => SerializeUtils.DeserializeArray("pouches", info, ref m_pouches);

    public Pouch?[] Pouches => m_pouches;

    public override void GetObjectData(SerializationInfo info, StreamingContext context) => SerializeUtils.SerializerArray("pouches", info, m_pouches);

    public class Pouch : ISerializable
    {
        public string? Name;
        public float Weight;
        public List<int> Coins = [];

        public Pouch()
        {
        }

        protected Pouch(SerializationInfo info, StreamingContext context)
        {
            Name = info.GetString("name");
            Weight = info.GetSingle("weight");
            Coins = SerializeUtils.DeserializeList<int>("coins", info)!;
        }

        public void GetObjectData(SerializationInfo info, StreamingContext context)
        {
            info.AddValue("name", Name);
            info.AddValue("weight", Weight);
            SerializeUtils.SerializerList("coins", info, Coins);
        }
    }
}
