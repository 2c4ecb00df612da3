using System.Text;

namespace Velmora.Engine;

/// <summary>
/// One stroke of typing: a character, from whatever keyboard or input method, or a key that writes none.
/// A key that is held repeats.
/// </summary>
/// <param name="Key">The key, or none for a character.</param>
/// <param name="Shift">Whether Shift was held.</param>
/// <param name="Command">Whether the key for shortcuts was held: Control, or Command on a Mac.</param>
public readonly record struct Stroke(Key Key, Rune Character, bool Shift = false, bool Command = false);
