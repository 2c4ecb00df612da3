namespace GameLogic.Server;

/// <summary>A row of the table Buff.</summary>
public class ServerStaticBuffIndo(BuffInfo buffInfo) : IServerBuffInfo
{
    public int ID => buffInfo.id;
    public string BuffID => buffInfo.buffID;
    public int BuffTypeID => buffInfo.buffTypeID;
    public int BuffIntensity => buffInfo.buffIntensity;
    public int BuffType => buffInfo.buffType;
    public int IsUnique => buffInfo.isUnique;
    public int ClassifyUnique => buffInfo.classifyUnique;
    public string ExtraAtrPkg => buffInfo.extraAtrPkg;
    public string TriggerEffectPkg => buffInfo.triggerEffectPkg;
    public int ControlType => buffInfo.controlType;
    public float LifeTime => buffInfo.lifeTime;
    public int Clearable => buffInfo.clearable;
    public string IconName => buffInfo.iconName;
}

/// <summary>The extra buff of a piece of equipment; one without a row has an empty id, of which no buff is made.</summary>
public class ServerEquipBuffInfo(BuffInfo? buffInfo) : ServerStaticBuffIndo(buffInfo ?? new BuffInfo());
