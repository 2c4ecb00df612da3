namespace GameLogic.Server;

/// <summary>How a buff was designed, see <see cref="BuffInfo"/>.</summary>
public interface IServerBuffInfo
{
    int ID { get; }
    string BuffID { get; }
    int BuffTypeID { get; }
    int BuffIntensity { get; }

    /// <summary>One of <see cref="ServerBuffType"/>.</summary>
    int BuffType { get; }

    int IsUnique { get; }
    int ClassifyUnique { get; }
    string ExtraAtrPkg { get; }
    string TriggerEffectPkg { get; }
    int ControlType { get; }
    float LifeTime { get; }
    int Clearable { get; }
    string IconName { get; }
}
