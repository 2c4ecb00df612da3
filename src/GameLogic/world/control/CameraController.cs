using System.Numerics;

namespace GameLogic.Client;

/// <summary>Lets the scene's camera follow somebody, always from the same side and distance.</summary>
public class CameraController : SinglerMono<CameraController>
{
    private Vector3 m_angle;
    private Vector3 m_distance;
    private Vector3 m_shakePos;
    private Transform? m_cameraTarget;
    private CameraSetInfo m_cameraSetInfo = new();
    private bool m_isUpdateRotate;
    private bool m_isUpdateDistance;

    /// <summary>How the camera looks, in degrees.</summary>
    public Vector3 angle
    {
        get => m_angle;
        init => m_angle = value;
    }

    /// <summary>Where the camera is, seen from its target, before it is turned.</summary>
    public Vector3 distance
    {
        get => m_distance;
        init => m_distance = value;
    }

    /// <summary>The number of the present preset.</summary>
    public int index => m_cameraSetInfo.index.Value;

    /// <summary>Where the way through the level leads, in degrees. The camera looks along it, beside what its angle was at the start.</summary>
    public float heading { get; private set; }

    /// <summary>Whom the camera follows.</summary>
    public Transform? target => m_cameraTarget;

    /// <summary>Whether the player has turned the camera himself, so that its angle is his.</summary>
    public bool isTurned { get; private set; }

    /// <summary>Looks along another way. A turn that the player has made stays.</summary>
    public void SetHeading(float heading)
    {
        m_angle.Y += heading - this.heading;
        this.heading = heading;
    }

    /// <summary>Follows somebody from now on; none lets the camera rest.</summary>
    public void SetTarget(Transform? target)
    {
        if (target != null)
        {
            ForcePosition(target.Position);
        }
        m_cameraTarget = target;
    }

    /// <summary>Looks at a place at once.</summary>
    public void ForcePosition(Vector3 position)
    {
        Quaternion view = Maths.Euler(m_angle);
        Transform.SetPlace(position + Vector3.Transform(m_distance, view) + m_shakePos, view);
    }

    /// <summary>Moves the picture aside until it is moved again.</summary>
    public void ShakePos(Vector3 offset) => m_shakePos = offset;

    /// <summary>Notes the preset towards which the camera goes; false when it does so already.</summary>
    public bool TrySetCameraIndex(CameraSetInfo preset)
    {
        if (ReferenceEquals(preset.index, m_cameraSetInfo.index))
        {
            return false;
        }
        m_cameraSetInfo = preset;
        return true;
    }

    public void StartSetAngle() => m_isUpdateRotate = true;

    public void SetAngle(Vector3 angle)
    {
        if (m_isUpdateRotate)
        {
            m_angle = angle;
        }
        else
        {
            LogUtils.Warning("CameraController::SetAngle Please call StartSetAngle first!");
        }
    }

    /// <summary>Ends a turn. Angles are still accepted, since another task may be turning the camera.</summary>
    public void EndSetAngle() => m_isUpdateRotate = true;

    public void StartSetDistance() => m_isUpdateDistance = true;

    public void SetDistance(Vector3 offset)
    {
        if (m_isUpdateDistance)
        {
            m_distance = offset;
        }
        else
        {
            LogUtils.Warning("CameraController::SetDistance Please call StartSetDistance first!");
        }
    }

    /// <inheritdoc cref="EndSetAngle"/>
    public void EndSetDistance() => m_isUpdateDistance = true;

    protected override void Awake()
    {
        Instance(this);
        m_cameraSetInfo = new CameraSetInfo { distance = m_distance, rotate = m_angle };
    }

    protected override void Update()
    {
        float turn = Input.IsDown(Key.Q) ? -1f : Input.IsDown(Key.E) ? 1f : 0f;
        if (turn != 0f && !API.UIService.HasPopService())
        {
            m_angle.Y += turn;
            isTurned = true;
        }
    }

    // By now the target has moved, and so has whatever shakes or turns the camera.
    protected override void LateUpdate()
    {
        if (m_cameraTarget != null)
        {
            ForcePosition(m_cameraTarget.Position);
        }
    }
}
