using System.Numerics;

namespace GameLogic.UI.Kit;

public class CButton : Button
{
    private static double s_restUntil;
    private static Vector2 s_restPlace;

    /// <summary>Raised by a tap.</summary>
    public Signal onClick => Clicked;

    /// <summary>The sound of a tap; 0 for none.</summary>
    [RowOf(typeof(SoundInfo))]
    public int m_soundId { get; set; }

    /// <summary>Whether the button does not shrink while pressed, as large areas should not.</summary>
    public bool isStill { get; set; }

    /// <summary>
    /// For how many seconds after a tap neither this button nor another one with a rest in the same place takes the next: hasty
    /// taps ask the server once, even if the first has closed the panel and the second hits a button behind it.
    /// </summary>
    public float rest { get; set; }

    protected override bool GivesWay => !isStill;

    public override void Click()
    {
        if (!IsUsable || IsResting())
        {
            return;
        }
        if (rest > 0f)
        {
            s_restUntil = Time.Real + rest;
            s_restPlace = Input.PointerPosition;
        }
        // Played first, so that a sound of what the click does replaces it.
        if (m_soundId != 0)
        {
            SoundSystem.Ins.PlayUIAudio(m_soundId);
        }
        base.Click();
    }

    private bool IsResting() =>
        rest > 0f && Time.Real < s_restUntil && CanvasSpace.ScreenToLocal(Transform, s_restPlace, out Vector2 place) && SceneObject.RectTransform.Rect.Contains(place);
}
