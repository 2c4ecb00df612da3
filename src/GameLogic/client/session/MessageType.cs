using GameLogic.Client.Messages;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace GameLogic.Client;

/// <summary>What Messages.proto says about a kind of message.</summary>
public sealed class MessageType
{
    private const int RPC_ID = 90;
    private const int ERROR = 91;

    private static readonly Dictionary<MessageDescriptor, MessageType> s_all =
        MessagesReflection.Descriptor.MessageTypes.ToDictionary(static descriptor => descriptor, static descriptor => new MessageType(descriptor));

    private static readonly Dictionary<ushort, MessageType> s_byOpcode = s_all.Values.ToDictionary(static type => type.opcode);

    private readonly MessageDescriptor m_descriptor;

    private MessageType(MessageDescriptor descriptor)
    {
        m_descriptor = descriptor;
        MessageOptions options = descriptor.GetOptions();
        opcode = (ushort)options.GetExtension(MessagesExtensions.Opcode);
        isReply = options.GetExtension(MessagesExtensions.Reply);
    }

    /// <summary>The number that stands for the message in a packet.</summary>
    public ushort opcode { get; }

    /// <summary>Whether it answers a request.</summary>
    public bool isReply { get; }

    public static MessageType Of(IMessage message) => s_all[message.Descriptor];

    public static MessageType? Find(ushort opcode) => s_byOpcode.GetValueOrDefault(opcode);

    public IMessage Parse(ReadOnlySpan<byte> body) => m_descriptor.Parser.ParseFrom(body);

    // What all requests and replies have in common.

    public int GetRpcId(IMessage message) => (int)Field(RPC_ID).GetValue(message);

    public void SetRpcId(IMessage message, int rpcId) => Field(RPC_ID).SetValue(message, rpcId);

    public int GetError(IMessage reply) => (int)Field(ERROR).GetValue(reply);

    public void SetError(IMessage reply, int error) => Field(ERROR).SetValue(reply, error);

    private IFieldAccessor Field(int number) => m_descriptor.FindFieldByNumber(number).Accessor;
}
