namespace GameLogic.Client;

/// <summary>Names of the events that are sent to behaviour trees.</summary>
public static class EventDefine
{
    public const string DAMAGE_NORMAL_EVENT = "DamageNormalEvent";
    public const string DAMAGE_BACK_EVENT = "DamageBackEvent";
    public const string DAMAGE_COLOR_EVENT = "DamageColorEvent";
    public const string SKILL_A = "Skill_A";
    public const string CAMERA_FIELDOFVIEW = "Camera_FieldOfView";
    public const string CAMERA_ROTATE = "Camera_Rotate";
    public const string CAMERA_SHAKE = "Camera_Shake";
    public const string CAMERA_FLLOWSET = "Camera_FllowSet";
    public const string CAMERA_BOSSVIEW = "Camera_BossView";
}
