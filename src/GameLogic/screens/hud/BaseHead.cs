using System.Numerics;

namespace GameLogic.Screens;

/// <summary>Something on the HUD's canvas that follows a position in the world.</summary>
public class BaseHead : IPool
{
    protected SceneObject? m_gameObject;

    /// <summary>Stays the same however often the head is used anew.</summary>
    public int uniqueId { get; } = GuidUtils.GetID();

    /// <summary>A mark for others; nothing that is seen depends on it.</summary>
    public virtual bool active { get; set; }

    /// <summary>The place in the world.</summary>
    public virtual Vector3 postion3D { get; set; }

    /// <summary>The place on the canvas.</summary>
    public virtual Vector2 postion2D { get; set; }

    /// <summary>Goes to where the place in the world is seen; without a camera to the middle.</summary>
    public virtual void Update(ref Camera? camera, ref Canvas canvas)
    {
        if (camera == null)
        {
            postion2D = Vector2.Zero;
        }
        else if (Project(camera, canvas, postion3D, out Vector2 place))
        {
            postion2D = place;
        }
    }

    /// <summary>The head has been taken off the canvas.</summary>
    public virtual void Destroy()
    {
    }

    public virtual void Instance()
    {
    }

    public virtual void Allocate()
    {
    }

    public virtual void Recycle()
    {
    }

    internal static bool Project(Camera camera, Canvas canvas, Vector3 world, out Vector2 place)
    {
        Vector3 pixel = camera.WorldToScreen(world);
        return CanvasSpace.ScreenToLocal(canvas.Transform, new Vector2(pixel.X, pixel.Y), out place);
    }

    /// <summary>Takes an object for the head from its pool and puts it on the canvas.</summary>
    protected T? Take<T>(string assetId) where T : ObjectWarp
    {
        T? warp = API.Pool.Get<T>(API.Asset.GetPath(assetId));
        if (warp != null)
        {
            m_gameObject = HUDManager.Ins.Create(warp.SceneObject);
            m_gameObject.Name = StringUtils.ToStringNonAlloc(uniqueId);
        }
        return warp;
    }

    protected void GiveBack<T>(ref T? warp) where T : ObjectWarp
    {
        if (warp != null)
        {
            API.Pool.Recycle(warp);
        }
        m_gameObject = null;
        warp = null;
    }
}
