namespace GameLogic.Server;

/// <summary>The numbers of a skill in a slot, with all that changes them.</summary>
public interface IServerSkillProp
{
    int needMP { get; }

    /// <summary>The shares of physical, fire, ice, thunder and chaos damage.</summary>
    float[] elementType { get; }

    /// <summary>In seconds.</summary>
    float coolDown { get; }

    /// <summary>The chances of <see cref="extraEffects"/>.</summary>
    List<float> extraEffectRatios { get; }

    List<string> extraEffects { get; }
}
