/*
 * Turns the flick in sharedTargetDire into an end point once, at the start, and then moves the
 * hero towards it update by update. OnStart fixes endPos; OnUpdate passes it to MovePosition and
 * writes the returned step to the transform until that call reports the end. OnEnd then calls Idel
 * on the hero.
 */
using System.Numerics;

namespace GameLogic.Client;

/// <summary>The hero leaps where the player has flicked the stick, as the camera sees it.</summary>
public class ManualPlayerTeleport : ActionTask
{
    private Player m_player = null!;
    private Camera? m_camera;
    private Vector3 endPos;

    /// <summary>x to the side, z forward.</summary>
    public SharedVector3 sharedTargetDire { get; set; } = new();

    /// <summary>Which share of the remaining way a second covers.</summary>
    public float TeleportSpeedValue { get; set; }

    public string animationName { get; set; } = "";

    [RowOf(typeof(AssetsInfo))]
    public string effectName { get; set; } = "";

    public float distance { get; set; } = 5f;

    protected override void OnAwake()
    {
        m_player = GetComponent<Player>()!;
        m_camera = API.Camera.mainCamera;
    }

    protected override void OnStart()
    {
        Vector3 place = Transform.Position;
        // Without a camera this stays the end point, so the leap leads nowhere.
        endPos = place;
        if (m_camera != null)
        {
            Vector3 flick = sharedTargetDire.Value;
            Vector3 direction = Maths.Normalize(m_camera.Transform.Right * flick.X + m_camera.Transform.Forward * flick.Z);
            // Y is taken from the start, so a camera that looks down does not draw the end point
            // into the ground.
            endPos = (place + direction * distance) with { Y = place.Y };
        }
        m_player.Teleport();
        m_player.PlayAnimation(animationName);
        BehaviorUtils.PlayEffect(m_player, effectName);
        BehaviorUtils.LookAt(Transform, endPos);
    }

    protected override TreeStatus OnUpdate()
    {
        if (BehaviorUtils.MovePosition(Transform.Position, ref endPos, TeleportSpeedValue, out Vector3 next))
        {
            return TreeStatus.Success;
        }
        Transform.Position = next;
        return TreeStatus.Running;
    }

    protected override void OnEnd() => m_player.Idel();
}
