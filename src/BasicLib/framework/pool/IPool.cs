namespace Velmora.BasicLib.Interface;

/// <summary>The callbacks of pooled objects. Classes implement only those that they need.</summary>
public interface IPool
{
    /// <summary>The pool has made the object.</summary>
    void Instance() { }

    /// <summary>The object's end, for owners that have one; plain pools keep their objects for ever.</summary>
    void Destroy() { }

    /// <summary>The object is handed out.</summary>
    void Allocate() { }

    /// <summary>The object is back and gives up what it held.</summary>
    void Recycle() { }
}
