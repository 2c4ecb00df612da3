namespace GameLogic.Server;

// Passes events of the unit on to the buffs that react. A buff that is added meanwhile gets the next event only.
public partial class ServerDynamicProp
{
    /// <summary>A skill has put a buff on the unit.</summary>
    public void TriggerAddBuff(ServerBaseBuff added) => Trigger(static (buff, added) => buff.TriggerAddBuff(added), added);

    /// <summary>The unit has hit or missed somebody.</summary>
    public void TriggerAttack(ServerCalResult result) => Trigger(static (buff, result) => buff.TriggerAttack(result), result);

    /// <summary>Somebody has hit or missed the unit, which has not lost anything yet.</summary>
    public void TriggerInjured(ServerCalResult result) => Trigger(static (buff, result) => buff.TriggerInjured(result), result);

    private void Trigger<T>(Func<ServerTriggerBuff, T, bool> hook, T what)
    {
        if (m_triggerBuffList.Count == 0)
        {
            return;
        }
        List<ServerTriggerBuff> present = ListPool<ServerTriggerBuff>.Get();
        present.AddRange(m_triggerBuffList);
        foreach (ServerTriggerBuff buff in present)
        {
            // One reaction may have ended the unit, and its buffs may serve another one by now.
            if (!buff.isPooled && buff.dynamicProp == this && hook(buff, what))
            {
                buff.CheckBuffLifeEnd();
            }
        }
        ListPool<ServerTriggerBuff>.Release(present);
    }
}
