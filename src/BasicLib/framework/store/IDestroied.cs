namespace Velmora.BasicLib.Interface;

public interface IDestroied
{
    /// <summary>Whether the object is back in its pool and must not be used.</summary>
    bool destroied { get; set; }
}
