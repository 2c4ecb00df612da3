namespace Velmora.Engine;

/// <summary>Something that lives in the script machine and stays there as long as it is held here. The same thing is always the same object.</summary>
public class LuaReference
{
    internal LuaReference(LuaMachine machine, int id, nint address) => (Machine, Id, Address) = (machine, id, address);

    ~LuaReference() => Machine.Release(this);

    internal LuaMachine Machine { get; }

    /// <summary>The place in the machine's registry that keeps it alive.</summary>
    internal int Id { get; }

    internal nint Address { get; }
}
