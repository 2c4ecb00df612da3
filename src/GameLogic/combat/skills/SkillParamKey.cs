namespace GameLogic.Combat;

/// <summary>The names by which assist skills change the parameters of fragments.</summary>
public static class SkillParamKey
{
    /// <summary>A clip. Fragments that play a sound take its number by this name, too.</summary>
    public const string ANIMATION = "ANIMATION";
    public const string SOUND = "SOUND";
    public const string SOUND_COLLISION = "SOUND_COLLISION";

    /// <summary>Also the place where the effect of a segment is kept for the fragments that show it.</summary>
    public const string EFFECT_NAME = "EFFECT_NAME";

    public const string MECHANISM_COUNT = "MECHANISM_COUNT";
    public const string MECHANISM_INTERVAL = "MECHANISM_INTERVAL";
    public const string MECHANISM_SPEED = "MECHANISM_SPEED";
    public const string MECHANISM_EASE = "MECHANISM_EASE";
    public const string MECHANISM_MAX_DISTANCE = "MECHANISM_MAX_DISTANCE";
    public const string MECHANISM_ANGLE = "MECHANISM_ANGLE";
    public const string MECHANISM_THROUGH = "MECHANISM_THROUGH";
    public const string MECHANISM_DELAY_TIME = "MECHANISM_DELAY_TIME";
    public const string MECHANISM_POSITION = "MECHANISM_POSITION";
    public const string MECHANISM_ROTATION = "MECHANISM_ROTATION";
    public const string MECHANISM_SLOT = "MECHANISM_SLOT";

    public const string SUMMONING_COUNT = "SUMMONING_COUNT";
    public const string SUMMONING_MODEL_ID = "SUMMONING_MODEL_ID";
    public const string SUMMONING_MODEL_ATK_RATIO = "SUMMONING_MODEL_ATK_RATIO";
    public const string SUMMONING_MODEL_DEF_RATIO = "SUMMONING_MODEL_DEF_RATIO";
    public const string SUMMONING_MODEL_HP_RATIO = "SUMMONING_MODEL_HP_RATIO";
    public const string SUMMONING_MODEL_LIFETIME_RATIO = "SUMMONING_MODEL_LIFETIME_RATIO";

    public const string HURT_TYPE = "HURT_TYPE";
    public const string HURT_COEFFICIENT = "HURT_COEFFICIENT";
    public const string HURT_RANGE_ID = "HURT_RANGE_ID";
    public const string HURT_DAMAGE = "HURT_DAMAGE";
    public const string HURT_BEAT_BACK = "HURT_BEAT_BACK";
    public const string HURT_BEAT_BACK_DISTANCE = "HURT_BEAT_BACK_DISTANCE";
    public const string HURT_BEAT_BACK_SPEED = "HURT_BEAT_BACK_SPEED";
    public const string HURT_COLOR = "HURT_COLOR";
}
