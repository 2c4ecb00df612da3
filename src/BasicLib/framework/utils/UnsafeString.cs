using System.Runtime.InteropServices;

namespace Velmora.BasicLib.Utils;

/// <summary>
/// A text that is put together again and again, such as every frame. As long as the result is the same, so is the
/// string. One thread uses a buffer at a time.
/// </summary>
/// <param name="length">How many characters fit in before the buffer has to grow.</param>
public sealed class UnsafeString(int length)
{
    private readonly List<char> m_chars = new(length);
    private string m_string = "";

    public void UnsafeInsert(int index, char ch) => m_chars.Insert(index, ch);

    public void UnsafeInsert(int index, ReadOnlySpan<char> chars) => m_chars.InsertRange(index, chars);

    /// <summary>Inserts a part of the text, or all of it when the length is -1.</summary>
    public void UnsafeInsert(int index, string chars, int startIndex, int length) => UnsafeInsert(index, Part(chars, startIndex, length));

    /// <inheritdoc cref="UnsafeInsert(int,string,int,int)"/>
    public void UnsafeInsert(int index, char[] chars, int startIndex, int length) => UnsafeInsert(index, Part(chars, startIndex, length));

    public void UnsafeAppend(char ch) => m_chars.Add(ch);

    public void UnsafeAppend(string? chars) => m_chars.AddRange(chars.AsSpan());

    public void UnsafeAppend(string chars, int startIndex, int length) => m_chars.AddRange(Part(chars, startIndex, length));

    public void UnsafeAppend(char[] chars, int startIndex, int length) => m_chars.AddRange(Part(chars, startIndex, length));

    /// <summary>Removes so many characters, or all to the end when the length is -1 or reaches beyond.</summary>
    public void UnsafeRemove(int index, int length)
    {
        int rest = m_chars.Count - index;
        if (rest > 0)
        {
            m_chars.RemoveRange(index, length < 0 ? rest : Math.Min(length, rest));
        }
    }

    public void UnsafeClear() => m_chars.Clear();

    public override string ToString()
    {
        ReadOnlySpan<char> chars = CollectionsMarshal.AsSpan(m_chars);
        return chars.SequenceEqual(m_string) ? m_string : m_string = new string(chars);
    }

    private static ReadOnlySpan<char> Part(ReadOnlySpan<char> chars, int startIndex, int length) =>
        length < 0 ? chars[startIndex..] : chars.Slice(startIndex, length);
}
