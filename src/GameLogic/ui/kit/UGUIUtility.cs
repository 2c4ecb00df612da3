using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>A point of a rectangle.</summary>
public enum AlignType
{
    LeftTop,
    LeftBottom,
    RightTop,
    RightBottom,
    Center,
    Left,
    Right,
    Top,
    Bottom,
}

/// <summary>
/// Places, shows, measures and finds elements. An element is hidden either by its scale or, when it is the root of a
/// panel, by its layer, never by both; it stays active and goes on working.
/// </summary>
public static class UGUIUtility
{
    public const string LAYER_NAME_UI = GameLayerDefine.LAYER_NAME_UI;
    public const string LAYER_NAME_HIDEUI = GameLayerDefine.LAYER_NAME_HIDEUI;

    public static readonly int LAYER_UI = GameLayerDefine.LAYER_UI;
    public static readonly int LAYER_HIDEUI = GameLayerDefine.LAYER_HIDEUI;

    // In shares of a rectangle, from its lower left corner.
    private static readonly Vector2[] s_aligns =
        [new(0f, 1f), new(0f, 0f), new(1f, 1f), new(1f, 0f), new(0.5f, 0.5f), new(0f, 0.5f), new(1f, 0.5f), new(0.5f, 1f), new(0.5f, 0f)];

    private static readonly AssetCallback s_onRawImageLoaded = OnLoadRawImageCallBack;

    /// <summary>Holds a point of the element to a point of its parent. Its size stays, and so does its distance.</summary>
    public static void SetAlignStyle(RectTransform rect, AlignType selfAlignType, AlignType parentAlignType) =>
        SetAlignStyle(rect, selfAlignType, parentAlignType, rect.AnchoredPosition);

    /// <summary>Holds a point of the element to a point of its parent, at this distance.</summary>
    public static void SetAlignStyle(RectTransform rect, AlignType selfAlignType, AlignType parentAlignType, Vector2 offset) =>
        Hold(rect, selfAlignType, parentAlignType, parentAlignType, offset);

    /// <summary>Stretches the element over its parent. With a size delta above 0 it reaches beyond the parent.</summary>
    public static void SetAlignStretch(RectTransform rect) => Hold(rect, AlignType.Center, AlignType.LeftBottom, AlignType.RightTop, Vector2.Zero);

    public static void SetAlignLeftStretch(RectTransform rect, Vector2 offset) => Hold(rect, AlignType.LeftTop, AlignType.LeftBottom, AlignType.LeftTop, offset);

    public static void SetAlignRightStretch(RectTransform rect, Vector2 offset) => Hold(rect, AlignType.RightTop, AlignType.RightBottom, AlignType.RightTop, offset);

    public static void SetAlignTopStretch(RectTransform rect, Vector2 offset) => Hold(rect, AlignType.Top, AlignType.LeftTop, AlignType.RightTop, offset);

    /// <summary>Shows an element in its own size, switching it on if need be, or shrinks it to nothing.</summary>
    public static void SetActive(Component? element, bool value)
    {
        if (element == null)
        {
            return;
        }
        if (value && !element.SceneObject.ActiveSelf)
        {
            element.SceneObject.SetActive(true);
        }
        element.Transform.LocalScale = value ? Vector3.One : Vector3.Zero;
    }

    /// <summary>Shows or hides the root of a panel, and lets touches through to it or not.</summary>
    public static void SetCanvasActive(SceneObject? target, Raycaster? caster, bool value)
    {
        if (target != null)
        {
            target.Layer = value ? LAYER_UI : LAYER_HIDEUI;
        }
        if (caster != null)
        {
            caster.Enabled = value;
        }
    }

    /// <summary>The box around the parent's origin and all children of the element, in the parent's space.</summary>
    public static Bounds GetBounds(Transform root)
    {
        Vector3 min = Vector3.Zero, max = Vector3.Zero;
        Span<Vector3> corners = stackalloc Vector3[4];
        for (int i = 0; i < root.ChildCount; i++)
        {
            ((RectTransform)root.GetChild(i)).GetWorldCorners(corners);
            foreach (Vector3 corner in corners)
            {
                Vector3 local = root.Parent!.ToLocal(corner);
                (min, max) = (Vector3.Min(min, local), Vector3.Max(max, local));
            }
        }
        return Bounds.FromMinMax(min, max);
    }

    /// <summary>Finds an object below the root by its path, names joined by "/".</summary>
    public static bool TryGetChild(string name, SceneObject? root, [NotNullWhen(true)] out SceneObject? child)
    {
        child = root == null ? null : root.FindChild(name);
        return child != null;
    }

    public static bool TryGetChild(string name, SceneObject? root, [NotNullWhen(true)] out RectTransform? rect) => TryGetChild<RectTransform>(name, root, out rect);

    public static bool TryGetChild<T>(string name, SceneObject? root, [NotNullWhen(true)] out T? component) where T : Component
    {
        component = TryGetChild(name, root, out SceneObject? child) ? child.GetComponent<T>() : null;
        return component != null;
    }

    public static bool TryGetChild(Type type, string name, SceneObject? root, [NotNullWhen(true)] out Component? component)
    {
        component = TryGetChild(name, root, out SceneObject? child) ? child.GetComponent(type) : null;
        return component != null;
    }

    /// <summary>The component on the object at the path, or null.</summary>
    public static T? GetChild<T>(string name, SceneObject? root) where T : Component => TryGetChild(name, root, out T? component) ? component : null;

    /// <summary>The object at the path; a missing one is logged.</summary>
    public static SceneObject? GetGameObject(string name, SceneObject? root)
    {
        if (!TryGetChild(name, root, out SceneObject? child))
        {
            LogUtils.Warning(root == null ? "" : root.Name, "::GetGameObject not found name = ", name);
        }
        return child;
    }

    /// <summary>
    /// Loads a texture into a dynamic image and calls back with whether it is shown now. When the image is asked for
    /// another one meanwhile, or cleared, the texture comes too late and the answer is false.
    /// </summary>
    public static void SetRawImage(CRawImage? rawImage, string strPath, Action<bool, VarStore?>? CallBack = null, VarStore? var = null, bool nativeSize = false)
    {
        if (rawImage == null)
        {
            return;
        }
        if (!rawImage.IsDynamic)
        {
            LogUtils.Error("Set rawImage failed, this rawImage is not dynamic.imageName=", rawImage.SceneObject.ToString());
            return;
        }
        rawImage.WantedTexture = strPath;
        bool isShown = rawImage.Texture != null && rawImage.currentTextureCode == StringHash.Of(strPath);
        if (!isShown && strPath != "")
        {
            VarStore store = VarStore.CreateVarStore().AddObject(rawImage).AddObject(CallBack).AddObject(var).AddBool(nativeSize);
            AssetSystem.Ins.LoadAssetAsync(strPath, isResident: false, s_onRawImageLoaded, store);
        }
    }

    private static void OnLoadRawImageCallBack(EngineObject? asset, string path, VarStore store)
    {
        CRawImage rawImage = (CRawImage)store.GetObject();
        Action<bool, VarStore?>? callBack = (Action<bool, VarStore?>?)store.GetObject();
        VarStore? var = (VarStore?)store.GetObject();
        bool isShown = asset is Texture && rawImage != null && rawImage.WantedTexture == path;
        if (isShown)
        {
            rawImage!.Texture = (Texture)asset!;
            rawImage.currentTextureCode = StringHash.Of(path);
            if (store.GetBool())
            {
                rawImage.SetNativeSize();
            }
        }
        callBack?.Invoke(isShown, var);
        store.Destroy();
    }

    private static void Hold(RectTransform rect, AlignType self, AlignType min, AlignType max, Vector2 offset)
    {
        rect.Pivot = s_aligns[(int)self];
        rect.AnchorMin = s_aligns[(int)min];
        rect.AnchorMax = s_aligns[(int)max];
        rect.AnchoredPosition = offset;
    }
}
