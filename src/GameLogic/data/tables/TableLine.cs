namespace GameLogic.Data;

/// <summary>
/// The cells of a line, which have commas between them. A cell that holds a comma stands in quotes, as every spreadsheet
/// writes it; no cell goes beyond its line.
/// </summary>
internal ref struct TableLine(ReadOnlySpan<char> line)
{
    private ReadOnlySpan<char> m_rest = line;
    private bool m_isRead;

    /// <summary>The next cell; false when there is none left.</summary>
    public bool Next(out ReadOnlySpan<char> cell)
    {
        cell = default;
        if (m_isRead)
        {
            return false;
        }
        int end = m_rest.IndexOf(',');
        // A comma belongs to the cell while its quotes are open.
        while (end >= 0 && m_rest[..end].Count('"') % 2 != 0)
        {
            int next = m_rest[(end + 1)..].IndexOf(',');
            end = next < 0 ? -1 : end + 1 + next;
        }
        m_isRead = end < 0;
        cell = m_isRead ? m_rest : m_rest[..end];
        m_rest = m_isRead ? default : m_rest[(end + 1)..];
        if (cell is ['"', .. var quoted, '"'])
        {
            // Two quotes stand for one.
            cell = quoted.Contains('"') ? quoted.ToString().Replace("\"\"", "\"") : quoted;
        }
        return true;
    }
}
