using System.Globalization;

namespace Velmora.Engine;

/// <summary>A text with a caret and a selection, and what keys do to them. Places are between characters, 0 before the first.</summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; the caret is its other end.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public string Selected => Text[Start..End];

    /// <summary>Takes another text; caret and selection stay as far as it reaches.</summary>
    public void Set(string text)
    {
        Text = text;
        Caret = Math.Min(Caret, text.Length);
        Anchor = Math.Min(Anchor, text.Length);
    }

    public void MoveTo(int place, bool selects = false)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        Anchor = selects ? Anchor : Caret;
    }

    public void Select(int from, int to)
    {
        MoveTo(from);
        MoveTo(to, selects: true);
    }

    /// <summary>Writes something over the selection.</summary>
    public void Insert(string text)
    {
        int start = Start;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(End));
        MoveTo(start + text.Length);
    }

    /// <summary>Takes out the selection or, where there is none, what lies between the caret and another place.</summary>
    public void Delete(int other)
    {
        if (Start == End)
        {
            Select(Caret, other);
        }
        Insert("");
    }

    /// <summary>The place before the character on the left. A character may be several code points, as many emoji are.</summary>
    public int Left(int place)
    {
        int before = 0;
        for (int next = 0; next < place; next += StringInfo.GetNextTextElementLength(Text, next))
        {
            before = next;
        }
        return before;
    }

    public int Right(int place) => place < Text.Length ? place + StringInfo.GetNextTextElementLength(Text, place) : place;

    /// <summary>The beginning of the word on the left.</summary>
    public int WordLeft(int place)
    {
        while (place > 0 && !char.IsLetterOrDigit(Text[place - 1]))
        {
            place--;
        }
        while (place > 0 && char.IsLetterOrDigit(Text[place - 1]))
        {
            place--;
        }
        return place;
    }

    /// <summary>The end of the word on the right.</summary>
    public int WordRight(int place)
    {
        while (place < Text.Length && !char.IsLetterOrDigit(Text[place]))
        {
            place++;
        }
        while (place < Text.Length && char.IsLetterOrDigit(Text[place]))
        {
            place++;
        }
        return place;
    }
}
