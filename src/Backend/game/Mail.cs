namespace Velmora.Backend;

/// <summary>A letter. What it brings besides gold are the items that belong to it.</summary>
internal sealed record Mail
{
    public long Id { get; init; }

    /// <summary>Whose box it lies in.</summary>
    public required long Hero { get; init; }

    /// <summary>Whether title and content are keys of texts, which are looked up when they are sent.</summary>
    public bool IsOfficial { get; init; }

    public required string Title { get; init; }

    public required string Content { get; init; }

    public long Gold { get; init; }

    public bool HasItems { get; init; }

    public bool IsRead { get; init; }

    /// <summary>In ms since 1970, as all times here.</summary>
    public required long SentAt { get; init; }

    public bool HasGift => HasItems || Gold > 0;
}
