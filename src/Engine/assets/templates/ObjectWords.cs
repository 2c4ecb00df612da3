using System.Numerics;

namespace Velmora.Engine;

/// <summary>The attributes that belong to an object itself, not to a component: what it is called and where it is.</summary>
internal static class ObjectWords
{
    // The pivot comes before the place, which is measured from it.
    private static readonly (string Name, Action<SceneObject, string> Set)[] s_words =
    [
        ("name", static (target, text) => target.Name = text),
        ("pivot", static (target, text) => target.RectTransform.Pivot = RectText.ParsePoint(text)),
        ("rect", static (target, text) => RectText.Apply(text, target.RectTransform)),
        ("position", static (target, text) => target.Transform.LocalPosition = Value<Vector3>(text)),
        ("rotation", SetRotation),
        ("scale", static (target, text) => target.Transform.LocalScale = Value<Vector3>(text)),
        ("active", static (target, text) => target.SetActive(Value<bool>(text))),
        ("tag", static (target, text) => target.Tag = text),
        ("layer", SetLayer),
    ];

    public static bool Has(string word) => Array.Exists(s_words, known => known.Name == word);

    /// <summary>The object that the element describes, below its parent. What lies in a rectangle is one as well, and fills it unless told otherwise.</summary>
    public static SceneObject Make(Element element, SceneObject? parent)
    {
        bool isRect = element["rect"] is not null || (parent != null && parent.Transform is RectTransform && element["position"] is null);
        SceneObject made = new(element.Name, scene: null, isRect) { Layer = isRect ? Layers.UI : Layers.Default };
        if (parent != null)
        {
            made.Layer = parent.Layer;
            parent.Transform.Adopt(made.Transform);
        }
        foreach ((string name, Action<SceneObject, string> set) in s_words)
        {
            ElementAttribute attribute = element.Attributes.Find(candidate => candidate.Name == name);
            if (attribute.Name is null && name == "rect" && isRect)
            {
                attribute = new ElementAttribute(name, "fill", element.Place);
            }
            try
            {
                if (attribute.Name is not null)
                {
                    set(made, attribute.Value);
                }
            }
            catch (Exception failure) when (failure is FormatException or InvalidCastException)
            {
                attribute.Place.Report($"{name}: {(failure is FormatException ? failure.Message : "only an element of the user interface has one.")}");
            }
        }
        return made;
    }

    // A single number turns an element in its plane, and anything else on the spot.
    private static void SetRotation(SceneObject target, string text) =>
        target.Transform.LocalEuler = text.Contains(',') ? Value<Vector3>(text)
            : target.Transform is RectTransform ? new Vector3(0f, 0f, Value<float>(text))
            : new Vector3(0f, Value<float>(text), 0f);

    private static void SetLayer(SceneObject target, string text) =>
        target.Layer = Layers.Number(text) is >= 0 and int layer ? layer : throw new FormatException($"there is no layer '{text}'.");

    private static T Value<T>(string text) => (T)ValueText.Parse(text, typeof(T));
}
