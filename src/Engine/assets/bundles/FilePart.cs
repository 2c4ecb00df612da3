namespace Velmora.Engine;

/// <summary>Reads a file as if it began at an offset.</summary>
internal sealed class FilePart(string path, long offset) : Stream
{
    private readonly FileStream _file = new(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete) { Position = offset };

    public override bool CanRead => true;

    public override bool CanSeek => true;

    public override bool CanWrite => false;

    public override long Length => Math.Max(_file.Length - offset, 0);

    public override long Position
    {
        get => _file.Position - offset;
        // What lies before the offset does not exist, and readers of damaged files ask for it.
        set => _file.Position = value >= 0 ? value + offset : throw new IOException("There is nothing before the beginning.");
    }

    public override int Read(byte[] buffer, int start, int count) => _file.Read(buffer, start, count);

    public override int Read(Span<byte> buffer) => _file.Read(buffer);

    public override long Seek(long position, SeekOrigin origin) => Position = origin switch
    {
        SeekOrigin.Begin => position,
        SeekOrigin.Current => Position + position,
        _ => Length + position,
    };

    public override void Flush()
    {
    }

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int start, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        _file.Dispose();
        base.Dispose(disposing);
    }
}
