namespace GameLogic.Server;

/// <summary>Sends a unit's numbers as they are when the task runs. A unit that is gone by then sends nothing.</summary>
public abstract class UnitTask : DelayTask
{
    public string uniqueId { get; set; } = "";

    public override void Execute()
    {
        if (ServerUnitManager.Ins.Get(uniqueId) is { } unit)
        {
            ServerManager.Ins.RefreshPropToClient(uniqueId, unit.ToStore(), unit.dynamicProp.ToStore());
        }
    }
}

public class PlayerTask : UnitTask;

public class MonsterTask : UnitTask;

public class PartnerTask : UnitTask;
