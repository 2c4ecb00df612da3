namespace Velmora.Engine;

/// <summary>Does something when it is tapped.</summary>
public class Button : Control, IClickHandler, ISubmitHandler
{
    public Signal Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary)
        {
            Click();
        }
    }

    public virtual void OnSubmit() => Click();

    /// <summary>Does what a tap does.</summary>
    public virtual void Click()
    {
        if (IsUsable)
        {
            Clicked.Raise();
        }
    }
}
