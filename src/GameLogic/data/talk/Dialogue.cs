using System.ComponentModel.DataAnnotations;
using System.Numerics;

namespace GameLogic.Data;

public class DialogueInfo
{
    [Key]
    public int iD { get; init; }

    /// <summary>The occasion. Of several dialogues for one, any is taken.</summary>
    public int type { get; init; }

    public NodeInfo[] Arrays { get; internal set; } = [];
}

/// <summary>What somebody says before the next one speaks.</summary>
public class NodeInfo
{
    /// <summary>The dialogue to which it belongs.</summary>
    [Key, RowOf(typeof(DialogueInfo))]
    public int dialogue { get; init; }

    [Key]
    public int id { get; init; }

    /// <summary>Who speaks; "#NAME" is the player.</summary>
    [TaskText]
    public string name { get; init; } = "";

    /// <summary>The picture of the speaker.</summary>
    [RowOf(typeof(AssetsInfo))]
    public string model { get; init; } = "";

    /// <summary>On which side he stands.</summary>
    public bool direction { get; init; }

    /// <summary>The game does not read it.</summary>
    public Vector2 modelPos { get; init; }

    public Vector3 modelAngle { get; init; }

    [TaskText]
    public string content { get; init; } = "";
}

[SerializerType(typeof(DialogueSerializer), "Dialogue")]
public class DialogueSerializer : KeySerializer<int, DialogueInfo>
{
    private Dictionary<int, DialogueInfo[]> m_byType = [];

    public override void Init()
    {
        m_byType = mArrays.GroupBy(static dialogue => dialogue.type).ToDictionary(static group => group.Key, static group => group.ToArray());
        base.Init();
    }

    public override void Destroy()
    {
        m_byType = [];
        base.Destroy();
    }

    public DialogueInfo? GetDialogueInfo(int dialogueId) => Find(dialogueId);

    /// <summary>Any dialogue of the type, or null when there is none.</summary>
    public DialogueInfo? GetRandomDialogueInfo(int type) => m_byType.TryGetValue(type, out DialogueInfo[]? group) ? group[Chance.Range(0, group.Length)] : null;

    internal override void Read(TableText text)
    {
        base.Read(text);
        ILookup<int, NodeInfo> lines = text.Rows<NodeInfo>("lines").ToLookup(static line => line.dialogue);
        foreach (DialogueInfo dialogue in mArrays)
        {
            dialogue.Arrays = [.. lines[dialogue.iD]];
        }
    }
}
