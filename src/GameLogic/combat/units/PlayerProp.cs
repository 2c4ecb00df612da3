namespace GameLogic.Combat;

public class PlayerProp : UnitProp
{
    /// <summary>How far he can leap at a monster.</summary>
    public float teleportValue { get; set; }

    /// <summary>The experience that the next level takes.</summary>
    public int needLevelExp { get; set; }

    public long gold { get; set; }

    /// <summary>The highest gate that is open to him.</summary>
    public int passGateLevel { get; set; }

    /// <summary>The gates for which a gift waits.</summary>
    public int passGateGift { get; set; }

    public string userName { get; set; } = "";

    /// <summary>What he has learned, a bit for each lesson.</summary>
    public int guidanceId { get; set; }

    public override void ReadVarStore(VarStore varStore)
    {
        base.ReadVarStore(varStore);
        configId = varStore.GetString();
        modelId = varStore.GetString();
        teleportValue = varStore.GetFloat();
        needLevelExp = varStore.GetInt();
        exp = varStore.GetInt();
        gold = varStore.GetInt64();
        passGateLevel = varStore.GetInt();
        passGateGift = varStore.GetInt();
        userName = varStore.GetString();
        guidanceId = varStore.GetInt();
    }
}
