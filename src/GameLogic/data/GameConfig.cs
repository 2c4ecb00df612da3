using System.ComponentModel.DataAnnotations;
using System.Numerics;

namespace GameLogic.Data;

/// <summary>The numbers that hold for the whole game. <see cref="ConfigManager"/> keeps them.</summary>
[SerializerType(typeof(GameConfig), "GameConfig")]
public class GameConfig : Serializer
{
    /// <summary>How far apart dropped items come to lie.</summary>
    public float drop_spacing = 2f;

    /// <summary>How high above the floor of the world dropped items fly.</summary>
    public float drop_height = 6f;

    /// <summary>Seconds between one item's flight and the next one's.</summary>
    public float drop_delay = 0.1f;

    /// <summary>Where on its way an item is highest, from 0 to 1.</summary>
    [Range(0.0, 1.0)]
    public float drop_passDis = 0.5f;

    /// <summary>Seconds that an item flies.</summary>
    [Range(0.1, 10.0)]
    public float drop_time = 1f;

    public Curve? drop_Curve;

    /// <summary>The skill of a hero without a weapon.</summary>
    [RowOf(typeof(SkillitemInfo))]
    public string equip_default_skill = "SItemMonsterDefault";

    /// <summary>How far along its way a curved shot is pulled aside: least and most.</summary>
    public Vector2 shootSpline_randomDis = new(0.5f, 0.8f);

    /// <summary>By how many degrees: least and most.</summary>
    public Vector2 shootSpline_randomAngle = new(10f, 20f);

    /// <summary>The game does not read it.</summary>
    public float shootSpline_speed = 1f;

    /// <summary>How many items the bag holds.</summary>
    [Range(1, 10000)]
    public int bagItemMax;

    /// <summary>How many percent of an element's damage get through every resistance.</summary>
    [Range(0, 100)]
    public int ElementMaxResist = 25;

    /// <summary>Raises the chance of every hit.</summary>
    public float HitParm1 = 2f;

    /// <summary>How much evasion loses against each level of the attacker.</summary>
    public float HitParm2 = 0.2f;

    /// <summary>The share of damage that gets through every reduction.</summary>
    [Range(0.0, 1.0)]
    public float MaxDmgRed = 0.35f;

    public int gateGiftMax;

    public int goldRatio = 1;

    /// <summary>The game does not read it.</summary>
    public int goldModelMax = 24;

    /// <summary>The game does not read it.</summary>
    public int loadingTipsNum = 15;

    /// <summary>The items with which the player learns to wear equipment, to use skills and to inlay assist skills.</summary>
    [RowOf(typeof(EquipmentInfo))]
    public string guideEquip = "EWM021001N";

    [RowOf(typeof(SkillitemInfo))]
    public string guideSkill = "SItem_FireBall";

    [RowOf(typeof(SkillitemInfo))]
    public string guideAst = "AItem_AstCopyFlight_Shop";

    // Where in the town the player finds himself after each kind of fight.
    public Vector3 lowEquipScenePos;
    public Vector3 highEquipScenePos;
    public Vector3 lowSkillScenePos;
    public Vector3 highSkillScenePos;
    public Vector3 normalScenePos;
    public Vector3 defalutScenePos;
    public Vector3 manualScenePos;

    internal override void Read(TableText text) => text.Values(this);
}
