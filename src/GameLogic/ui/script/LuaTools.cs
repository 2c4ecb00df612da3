using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace GameLogic.UI;

/// <summary>What scripts need of the game and cannot say as shortly themselves.</summary>
public static partial class LuaTools
{
    /// <summary>No more children than this go in one call.</summary>
    private const int MOST_CHILDREN = 1001;

    /// <summary>The text of this key in the system's table, with the payload's texts as arguments.</summary>
    public static string GetSysString(string uistring, VarStore varStore) => TextManager.Ins.GetSysString(uistring, Texts(varStore));

    /// <summary>A text whose places "{0}", "{1}" are filled with the payload's texts.</summary>
    public static string GetAutoFormatString(string uistring, VarStore varStore) => string.Format(CultureInfo.InvariantCulture, uistring, Texts(varStore));

    /// <summary>Cuts a text at each of these characters.</summary>
    public static string[] Split(string? str, string s) => string.IsNullOrEmpty(str) ? [] : str.Split(s.ToCharArray());

    public static bool StartsWith(string? value, string prex) => !string.IsNullOrEmpty(value) && value.StartsWith(prex, StringComparison.Ordinal);

    /// <summary>The text without its colours.</summary>
    public static string ClearTextColor(string src) => ColorTag().Replace(src, "");

    public static DateTime GetDataTimeByString(string? value) => string.IsNullOrEmpty(value) ? default : DateTime.Parse(value, CultureInfo.InvariantCulture);

    public static bool CheckJson(string json) => JsonSplit.IsJson(json);

    /// <summary>Puts a copy of a template on an element, in this size; null when there is no template.</summary>
    public static SceneObject? LoadAsset(string path, RectTransform parent, float x, float y)
    {
        SceneObject? template = AssetSystem.Ins.LoadAsset<SceneObject>(path);
        if (template == null)
        {
            return null;
        }
        SceneObject copy = SceneObject.Instantiate(template, parent);
        copy.Transform.LocalPosition = Vector3.Zero;
        copy.Transform.LocalScale = new Vector3(x, y, 0f);
        return copy;
    }

    /// <summary>Puts a copy of a template at a place of the world and gives the text on it.</summary>
    public static ImageText? InstantiateGetImageText(SceneObject? template, RectTransform parent, Vector3 pos)
    {
        if (template == null)
        {
            return null;
        }
        SceneObject copy = SceneObject.Instantiate(template, parent);
        copy.Transform.Position = pos;
        copy.Transform.LocalScale = Vector3.One;
        return copy.GetComponentInChildren<ImageText>(includeInactive: true);
    }

    /// <summary>Destroys the last children at once until so many are left.</summary>
    public static void EX_ClearChild(Transform trans, int count)
    {
        for (int cleared = 0; cleared < MOST_CHILDREN && trans.ChildCount > count; cleared++)
        {
            EngineObject.DestroyNow(trans.GetChild(trans.ChildCount - 1).SceneObject);
        }
    }

    public static void DestroyObject(SceneObject? go) => EngineObject.Destroy(go);

    /// <summary>Whether there is no such object, or no longer.</summary>
    public static bool EmptyObject(EngineObject? o) => o == null;

    /// <summary>The point of an element that lies under a pixel of the picture; zero when there is none. All cameras see the interface alike.</summary>
    public static Vector2 ConvertScreenPosToUIPos(RectTransform rect, Vector3 screenPos, Camera? camera) =>
        CanvasSpace.ScreenToLocal(rect, new Vector2(screenPos.X, screenPos.Y), out Vector2 point) ? point : Vector2.Zero;

    /// <inheritdoc cref="ConvertScreenPosToUIPos"/>
    public static Vector3 EX_ScreenPointToLocalPoint(RectTransform mtransform, Camera? cam, Vector2 point) =>
        new(ConvertScreenPosToUIPos(mtransform, new Vector3(point, 0f), cam), 0f);

    /// <summary>The point of an element that lies under the mouse.</summary>
    public static Vector2 ConvertMousePosToUIPos(RectTransform rect, Camera? camera) => ConvertScreenPosToUIPos(rect, new Vector3(Input.PointerPosition, 0f), camera);

    /// <summary>The seconds that the movement on a figure's track takes; 0 when there is none.</summary>
    public static float GetSpineTime(PuppetGraphic graphic, int index) => graphic.Motion?.Length(index) ?? 0f;

    /// <summary>Whether a touch has just ended.</summary>
    public static bool Listening()
    {
        foreach (Touch touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Ended)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Whether the mouse or the first finger is over the interface, or something there is selected.</summary>
    public static bool IsPointerOverGameObject() =>
        EventSystem.Selected != null || EventSystem.IsPointerOverUI || (Input.Touches.Count > 0 && Canvases.Under(Input.Touches[0].Position) != null);

    private static string[] Texts(VarStore varStore) => [.. Enumerable.Range(0, varStore.GetCount()).Select(varStore.GetString)];

    [GeneratedRegex(@"<color.+?>|</color>", RegexOptions.IgnoreCase)]
    private static partial Regex ColorTag();
}
