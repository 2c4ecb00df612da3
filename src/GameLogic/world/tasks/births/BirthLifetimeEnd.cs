namespace GameLogic.Client;

/// <summary>Ends a birth point when all its monsters have been asked for.</summary>
public class BirthLifetimeEnd : StopTree
{
    protected override TreeStatus OnUpdate()
    {
        TreeStatus status = base.OnUpdate();
        BirthManager.Ins.Recycle(GetComponent<BirthWarp>()!);
        API.GameEvent.Send(GameEventId.BIRTH_LIFE_TIME_END, null);
        LogUtils.Log("BirthLifetimeEnd::Life Time End.");
        return status;
    }
}
