/*
 * Looks the joystick up on awake and not again in the updates; if no TouchJoystick is found then,
 * the checks fail.
 */
using GameLogic.UI;

namespace GameLogic.Client;

/// <summary>Whether a finger rests on the stick.</summary>
public class CheckTouchDown : ConditionTask
{
    private TouchJoystick? m_joystick;

    protected override void OnAwake() => m_joystick = Joystick.Find("Joystick") as TouchJoystick;

    protected override TreeStatus OnUpdate() => m_joystick != null && m_joystick.isTouchDown ? TreeStatus.Success : TreeStatus.Failure;
}
