using System.Buffers.Binary;
using Google.Protobuf;
using Launch;

namespace GameLogic.Client;

/// <summary>
/// How a message travels: a frame is the length of a packet and the packet; a packet, scrambled as a whole, is the
/// protocol's version, the number of the message and the message. The three numbers take two bytes each, the low one first.
/// </summary>
public static class Packet
{
    public const int LENGTH_SIZE = 2;
    public const int HEADER_SIZE = 4;

    private const ushort PROTOCOL_VERSION = 100;

    /// <summary>Scrambles the packets. The game and its server are built with the same one. For the main thread.</summary>
    public static int Key => StringUtils.IntParse(BuildSettings.Get("PacketKey"), 0);

    /// <summary>The whole frame for a message.</summary>
    public static byte[] Wrap(IMessage message) => Wrap(message, Key);

    /// <inheritdoc cref="Wrap(IMessage)"/>
    public static byte[] Wrap(IMessage message, int key)
    {
        int size = HEADER_SIZE + message.CalculateSize();
        if (size > ushort.MaxValue)
        {
            throw new ArgumentException($"send packet too large: {size}");
        }
        byte[] frame = new byte[LENGTH_SIZE + size];
        BinaryPrimitives.WriteUInt16LittleEndian(frame, (ushort)size);
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(LENGTH_SIZE), PROTOCOL_VERSION);
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(LENGTH_SIZE + 2), MessageType.Of(message).opcode);
        message.WriteTo(frame.AsSpan(LENGTH_SIZE + HEADER_SIZE));
        EncryptUtil.Encrypt(frame, key, LENGTH_SIZE, size);
        return frame;
    }

    /// <summary>Unscrambles a packet where it lies, and gives the number of its message. What follows the header is the message.</summary>
    public static ushort Open(ArraySegment<byte> packet) => Open(packet, Key);

    /// <inheritdoc cref="Open(ArraySegment{byte})"/>
    public static ushort Open(ArraySegment<byte> packet, int key)
    {
        EncryptUtil.Decrypt(packet.Array!, key, packet.Offset, packet.Count);
        return BinaryPrimitives.ReadUInt16LittleEndian(packet) == PROTOCOL_VERSION
            ? BinaryPrimitives.ReadUInt16LittleEndian(packet[2..])
            : throw new SessionException(ErrorCode.ERR_PacketParserError);
    }
}
