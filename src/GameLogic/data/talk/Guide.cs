using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>Shows the player, step by step, how something is done.</summary>
public class GuideInfo
{
    [Key]
    public byte iD { get; init; }

    /// <summary>The game does not read it.</summary>
    public int mask { get; init; }

    /// <summary>The game does not read it.</summary>
    public int maskType { get; init; }

    /// <summary>With 0 the player cannot skip it.</summary>
    public int guideType { get; init; }

    /// <summary>From 1 on a dialogue that comes first.</summary>
    [RowOf(typeof(DialogueInfo))]
    public int dialogueId { get; init; }

    public GuidePropInfo[] Arrays { get; internal set; } = [];
}

/// <summary>A step of a guide: one control that the player is to touch.</summary>
public class GuidePropInfo
{
    /// <summary>The guide to which it belongs.</summary>
    [Key, RowOf(typeof(GuideInfo))]
    public byte guide { get; init; }

    /// <summary>Steps are taken in the order of their numbers, from 0 on.</summary>
    [Key]
    public byte iD { get; init; }

    public string panelName { get; init; } = "";

    public string buttonPath { get; init; } = "";

    [TaskText]
    public string content { get; init; } = "";

    // The hand and the hint find their places by themselves: the game reads none of these four.
    public float posX { get; init; }

    public float posY { get; init; }

    public int width { get; init; }

    public int height { get; init; }

    /// <summary>In seconds.</summary>
    [Range(0.0, 60.0)]
    public float delayTime { get; init; }

    /// <summary>The game does not read it.</summary>
    public int guideDirection { get; init; }

    /// <summary>The hole around the control: 0 a circle, else a rectangle.</summary>
    public byte maskType { get; init; }
}

[SerializerType(typeof(GuideSerializer), "Guide")]
public class GuideSerializer : KeySerializer<byte, GuideInfo>
{
    public GuideInfo? GetGuideInfo(int guideId) => guideId == (byte)guideId ? Find((byte)guideId) : null;

    internal override void Read(TableText text)
    {
        base.Read(text);
        ILookup<byte, GuidePropInfo> steps = text.Rows<GuidePropInfo>("steps").ToLookup(static step => step.guide);
        foreach (GuideInfo guide in mArrays)
        {
            guide.Arrays = [.. steps[guide.iD]];
        }
    }
}
