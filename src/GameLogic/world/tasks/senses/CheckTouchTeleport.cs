using System.Numerics;
using GameLogic.UI;

namespace GameLogic.Client;

/// <summary>Whether the player has flicked the stick. A flick that comes between two runs counts for the next one.</summary>
public class CheckTouchTeleport : ConditionTask
{
    private TouchJoystick? m_joystick;
    private Vector3 direction;
    private bool m_isTeleport;

    /// <summary>Where he has flicked it: x to the side, z forward.</summary>
    public SharedVector3 sharedTargetDire { get; set; } = new();

    protected override void OnAwake()
    {
        m_joystick = Joystick.Find("Joystick") as TouchJoystick;
        if (m_joystick != null)
        {
            m_joystick.touchState.onTeleportEvent.Add(OnTeleportHandler);
        }
    }

    protected override TreeStatus OnUpdate() => m_isTeleport ? TreeStatus.Success : TreeStatus.Failure;

    protected override void OnEnd() => m_isTeleport = false;

    protected override void OnBehaviorComplete()
    {
        if (m_joystick != null)
        {
            m_joystick.touchState.onTeleportEvent.Remove(OnTeleportHandler);
        }
        m_joystick = null;
    }

    private void OnTeleportHandler(Vector2 flick)
    {
        direction = new Vector3(flick.X, direction.Y, flick.Y);
        sharedTargetDire.Value = direction;
        m_isTeleport = true;
    }
}
