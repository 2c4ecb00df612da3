using System.Text;

namespace Velmora.Engine;

/// <summary>A text in UTF-8: a table, a script, a document. A byte-order mark in front is not part of it.</summary>
public class TextAsset : EngineObject
{
    private string? _text;

    public TextAsset(ReadOnlySpan<byte> bytes)
    {
        ReadOnlySpan<byte> mark = Encoding.UTF8.Preamble;
        Bytes = (bytes.StartsWith(mark) ? bytes[mark.Length..] : bytes).ToArray();
    }

    public TextAsset(string text) : this(Encoding.UTF8.GetBytes(text))
    {
    }

    public byte[] Bytes { get; }

    public string Text => _text ??= Encoding.UTF8.GetString(Bytes);
}
