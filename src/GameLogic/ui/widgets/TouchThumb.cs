using System.Runtime.CompilerServices;

namespace GameLogic.UI;

/// <summary>Knows whether a finger is on the stick's thumb.</summary>
[NoHotPatch]
public class TouchThumb : Component, IPressHandler, IHoverHandler
{
    public bool isTouchDown { get; private set; }

    public void OnPointerDown(PointerEvent e) => Set(true);

    public void OnPointerUp(PointerEvent e) => Set(false);

    public void OnPointerExit(PointerEvent e) => Set(false);

    private void Set(bool value, [CallerMemberName] string operation = "")
    {
        isTouchDown = value;
        LogUtils.Log("TouchThumb::", operation, " isTouchDown = ", value.ToString());
    }
}
