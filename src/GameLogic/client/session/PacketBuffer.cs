using System.Buffers.Binary;

namespace GameLogic.Client;

/// <summary>Cuts the bytes that come over a connection into packets, at either end of it.</summary>
public sealed class PacketBuffer
{
    private readonly byte[] m_bytes = new byte[Packet.LENGTH_SIZE + ushort.MaxValue];
    private int m_start;
    private int m_end;

    /// <summary>Where the next bytes go. There is room once every whole packet has been taken, which lies there until now.</summary>
    public Memory<byte> MakeRoom()
    {
        m_bytes.AsSpan(m_start, m_end - m_start).CopyTo(m_bytes);
        (m_start, m_end) = (0, m_end - m_start);
        return m_bytes.AsMemory(m_end);
    }

    /// <summary>Counts bytes that have come.</summary>
    public void Add(int size) => m_end += size;

    /// <summary>Takes the next packet, if all of it is there. Fails when what has come is none.</summary>
    public bool TryTake(out ArraySegment<byte> packet)
    {
        packet = default;
        if (m_end - m_start < Packet.LENGTH_SIZE)
        {
            return false;
        }
        int length = BinaryPrimitives.ReadUInt16LittleEndian(m_bytes.AsSpan(m_start));
        if (length < Packet.HEADER_SIZE)
        {
            throw new SessionException(ErrorCode.ERR_SocketError);
        }
        if (m_end - m_start < Packet.LENGTH_SIZE + length)
        {
            return false;
        }
        packet = new ArraySegment<byte>(m_bytes, m_start + Packet.LENGTH_SIZE, length);
        m_start += Packet.LENGTH_SIZE + length;
        return true;
    }
}
