namespace GameLogic.Screens;

/// <summary>Shows which controls are of use. The others are pale, but still answer, so that the player hears why nothing happens.</summary>
internal static class ControlFade
{
    private const float PALE = 0.5f;

    public static void SetUseful(CanvasGroup? control, bool isUseful)
    {
        if (control != null)
        {
            control.Alpha = isUseful ? 1f : PALE;
        }
    }
}
