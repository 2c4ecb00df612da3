using GameLogic.Server;

namespace GameLogic.Combat;

/// <summary>The numbers of the skill in a slot, as the server inside the game has told them.</summary>
public class SkillProp : IServerSkillProp
{
    public int needMP { get; set; }

    public float[] elementType { get; set; } = [];

    public float coolDown { get; set; }

    public List<float> extraEffectRatios { get; set; } = [];

    public List<string> extraEffects { get; set; } = [];

    /// <summary>Reads the numbers from the store's cursor on.</summary>
    public void ReadStore(VarStore store)
    {
        needMP = store.GetInt();
        coolDown = store.GetFloat();
        elementType = new float[store.GetInt()];
        for (int i = 0; i < elementType.Length; i++)
        {
            elementType[i] = store.GetFloat();
        }
        extraEffectRatios = [];
        for (int count = store.GetInt(); count > 0; count--)
        {
            extraEffectRatios.Add(store.GetFloat());
        }
        extraEffects = [];
        for (int count = store.GetInt(); count > 0; count--)
        {
            extraEffects.Add(store.GetString());
        }
    }
}
