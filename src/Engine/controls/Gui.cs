using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Controls for panels of developers, there as long as somebody asks for them in <see cref="Component.OnGui"/>.
/// Each call shows one and answers what the player did with it since the last frame. Rectangles are pixels of the picture from its upper left corner.
/// </summary>
public static class Gui
{
    private const float FontSize = 24f;
    private const float Margin = 10f;

    private static readonly Color s_ground = Color.Hex("#10222BE0"), s_ink = Color.Hex("#EFE3C8"), s_accent = Color.Hex("#C79A4B");
    private static readonly List<Item> s_items = [];
    private static RectTransform? s_canvas;
    private static int s_next;

    /// <summary>Whether the button was clicked.</summary>
    public static bool Button(Rect area, string text)
    {
        Item item = Next<Button>(area, text, s_ground, static item => ((Button)item.Control!).Clicked.Add(() => item.IsUsed = true));
        return item.TakeUse();
    }

    /// <summary>The toggle's state, which the player may have changed.</summary>
    public static bool Toggle(Rect area, bool isOn, string text)
    {
        Item item = Next<Toggle>(area, (isOn ? "● " : "○ ") + text, Color.Clear, static item => ((Toggle)item.Control!).Changed.Add(_ => item.IsUsed = true));
        Toggle toggle = (Toggle)item.Control!;
        if (item.TakeUse())
        {
            return toggle.IsOn;
        }
        toggle.Set(isOn, tells: false);
        return isOn;
    }

    public static void Label(Rect area, string text) => Next<Control>(area, text, Color.Clear, null);

    /// <summary>The field's text, which the player may have changed.</summary>
    public static string TextField(Rect area, string text)
    {
        Item item = Next<InputField>(area, null, s_ground, static item =>
        {
            InputField made = (InputField)item.Control!;
            made.TextView = item.Text;
            made.Changed.Add(_ => item.IsUsed = true);
        });
        InputField field = (InputField)item.Control!;
        if (!item.TakeUse() && !field.IsTyping)
        {
            field.Text = text;
            item.IsUsed = false;
        }
        return field.Text;
    }

    /// <summary>The slider's value, which the player may have changed.</summary>
    public static float HorizontalSlider(Rect area, float value, float min, float max)
    {
        Item item = Next<Slider>(area, null, s_ground, static item =>
        {
            Slider made = (Slider)item.Control!;
            made.Handle = Add<Image>(item.Ground.Transform, s_accent).RectTransform;
            made.Handle.SizeDelta = new Vector2(20f, 0f);
            made.Changed.Add(_ => item.IsUsed = true);
        });
        Slider slider = (Slider)item.Control!;
        bool isUsed = item.TakeUse();
        // Other limits may change the value, which is none of the player's doing.
        (slider.Min, slider.Max) = (min, max);
        item.IsUsed = false;
        if (!isUsed)
        {
            slider.Set(value, tells: false);
        }
        return slider.Value;
    }

    /// <summary>Calls every OnGui and removes the controls that none of them asked for in this frame.</summary>
    internal static void Run()
    {
        s_next = 0;
        Schedule.RunGui();
        for (int i = s_items.Count - 1; i >= s_next; i--)
        {
            EngineObject.Destroy(s_items[i].Ground.SceneObject);
            s_items.RemoveAt(i);
        }
    }

    /// <summary>The control that this call showed in the last frame, or a new one.</summary>
    private static Item Next<T>(Rect area, string? text, Color ground, Action<Item>? setUp) where T : Control
    {
        if (s_next < s_items.Count && (s_items[s_next].Ground == null || s_items[s_next].Kind != typeof(T)))
        {
            EngineObject.Destroy(s_items[s_next].Ground.SceneObject);
            s_items.RemoveAt(s_next);
        }
        if (s_next >= s_items.Count || s_items[s_next].Kind != typeof(T))
        {
            Image image = Add<Image>(Canvas(), ground);
            Text label = Add<Text>(image.Transform, s_ink);
            label.RectTransform.SetInsets(Margin, 0f, Margin, 0f);
            (label.FontSize, label.Fit) = (FontSize, TextFit.Shrink);
            Item made = new(typeof(T), image, label, typeof(T).IsAbstract ? null : image.SceneObject.AddComponent<T>());
            setUp?.Invoke(made);
            s_items.Insert(s_next, made);
        }
        Item item = s_items[s_next++];
        RectTransform rect = item.Ground.RectTransform;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0f, 1f);
        rect.Size = area.Size;
        rect.AnchoredPosition = new Vector2(area.Center.X, -area.Center.Y);
        if (text is not null)
        {
            item.Text.Content = text;
        }
        return item;
    }

    private static Transform Canvas()
    {
        if (s_canvas == null)
        {
            SceneObject canvas = new("Gui", typeof(RectTransform), typeof(Canvas), typeof(Raycaster)) { Layer = Layers.UI };
            canvas.GetComponent<Canvas>()!.SortingLayer = "Highest";
            canvas.GetComponent<Canvas>()!.SortingOrder = int.MaxValue;
            s_canvas = canvas.RectTransform;
        }
        return s_canvas;
    }

    private static T Add<T>(Transform parent, Color color) where T : Graphic
    {
        SceneObject made = new(typeof(T).Name, typeof(RectTransform), typeof(T)) { Layer = Layers.UI };
        made.Transform.SetParent(parent, keepWorld: false);
        made.RectTransform.SetInsets(0f, 0f, 0f, 0f);
        T graphic = made.GetComponent<T>()!;
        graphic.Color = color;
        return graphic;
    }

    private sealed class Item(Type kind, Image ground, Text text, Control? control)
    {
        public Type Kind { get; } = kind;

        public Image Ground { get; } = ground;

        public Text Text { get; } = text;

        public Control? Control { get; } = control;

        /// <summary>Whether the player did something with it since the last frame.</summary>
        public bool IsUsed { get; set; }

        public bool TakeUse()
        {
            bool isUsed = IsUsed;
            IsUsed = false;
            return isUsed;
        }
    }
}
