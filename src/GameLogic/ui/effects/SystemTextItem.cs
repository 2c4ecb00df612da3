using System.Numerics;

namespace GameLogic.UI.Effects;

/// <summary>A message of one line, as wide as its text.</summary>
public class SystemTextItem : SystemBaseItem
{
    private const int TYPE = 1;
    private const float HEIGHT = 48f;
    private const float SECONDS_TO_MOVE = 0.2f;

    /// <summary>Room on each side of the text.</summary>
    public float HorizontalSpace = 60f;

    [NotCopied]
    private CText? text;

    [NotCopied]
    private RectTransform rectRansform = null!;

    public override int GetSystemType() => TYPE;

    /// <summary>Shows the text in the payload's first cell.</summary>
    public override void Init(VarStore? varStore)
    {
        if (AutoRest)
        {
            SetUp();
            Rest();
        }
        if (varStore is not null)
        {
            Content = varStore.GetString(0);
            if (text != null)
            {
                text.text = Content;
                rectRansform.Size = new Vector2(text.PreferredWidth + 2f * HorizontalSpace, HEIGHT);
            }
        }
        Beigin();
    }

    protected override void SetUp()
    {
        base.SetUp();
        text = UGUIUtility.GetChild<CText>("Text", SceneObject);
        rectRansform = (RectTransform)Transform;
    }

    protected override void OnIndexChange()
    {
        base.OnIndexChange();
        (float height, float scale)? place = index switch
        {
            0 => (0f, 1.2f),
            1 => (54f, 1f),
            2 => (102f, 0.9f),
            -1 => (0f, 0f),
            _ => null,
        };
        if (place is { } slot)
        {
            Transform.LocalMoveTo(new Vector3(0f, slot.height, 0f), SECONDS_TO_MOVE);
            Transform.ScaleTo(new Vector3(slot.scale), SECONDS_TO_MOVE);
        }
        else
        {
            Transform.LocalPosition = Vector3.Zero;
        }
    }

    protected override void Finish()
    {
        Empty();
        base.Finish();
    }

    protected override void Rest()
    {
        base.Rest();
        Empty();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        text = null;
    }

    private void Empty()
    {
        if (text != null)
        {
            text.text = "";
        }
    }
}
