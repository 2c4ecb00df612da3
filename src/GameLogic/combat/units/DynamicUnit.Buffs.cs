/*
 * Handles buffs on a unit along two separate paths. The OnProp handlers only dispatch events to
 * the unit's listeners, while AddBuffEffect, RemoveBuffEffect and ClearAllBuffEffect look after
 * the effects on the figure through one dictionary. Dead and Reset clear that dictionary, so no
 * effect outlives its unit there.
 */
using System.Numerics;

namespace GameLogic.Combat;

public partial class DynamicUnit
{
    /// <summary>The effects of the buffs that lie on the unit, by the buffs' own ids.</summary>
    private readonly Dictionary<int, EffectWarp> m_buffEffects = [];

    public virtual void OnPropAddBuffHandler(string buffId) => TellBuff(UnitProp.PROP_ADD_NORMAL_BUFF, buffId);

    public virtual void OnPropRemoveBuffHandler(string buffId) => TellBuff(UnitProp.PROP_REMOVE_NORMAL_BUFF, buffId);

    public void OnPropAddTriggerBuffHandler(string buffId) => TellBuff(UnitProp.PROP_ADD_TRIGGER_BUFF, buffId);

    public void OnPropRemoveTriggerBuffHandler(string buffId) => TellBuff(UnitProp.PROP_REMOVE_TRIGGER_BUFF, buffId);

    public void OnPropClearBuffHandler() => DispatchEvent(UnitProp.PROP_CLEAR_ALL_BUFF, null);

    /// <summary>Shows the buff on the figure until it is removed.</summary>
    public virtual void AddBuffEffect(int buffUid, string buffId)
    {
        // A second add with the same buffUid leaves the running effect alone; a buffId without an
        // entry shows nothing.
        if (m_buffEffects.ContainsKey(buffUid) || API.Serializer.GetSerializer<BuffSerializer>()!.GetBuffInfo(buffId) is not { } buff)
        {
            return;
        }
        EffectWarp? effect = GetEffect(buff.buffEffect);
        if (effect != null)
        {
            effect.MaunalDestroy();
            Attach(effect, GetModelSlot(Slot.SelfBody));
            m_buffEffects.Add(buffUid, effect);
        }
    }

    public virtual void RemoveBuffEffect(int buffUid, string buffId)
    {
        // Takes the entry out and hands over its effect in one step, so a repeated removal finds
        // nothing and returns nothing twice. The key is buffUid alone.
        if (m_buffEffects.Remove(buffUid, out EffectWarp? effect))
        {
            effect.Return();
        }
    }

    public virtual void ClearAllBuffEffect()
    {
        foreach (EffectWarp effect in m_buffEffects.Values)
        {
            effect.Return();
        }
        m_buffEffects.Clear();
    }

    /// <summary>Shows an effect that goes with the parent until it ends.</summary>
    public void PlayHudEffect(string effect, Transform? parent)
    {
        EffectWarp? shown = GetEffect(effect);
        if (shown != null)
        {
            Attach(shown, parent);
        }
    }

    private static void Attach(EffectWarp effect, Transform? parent)
    {
        effect.Transform.SetParent(parent, keepWorld: false);
        // Set after the parent, because a local position counts from it.
        effect.Transform.LocalPosition = Vector3.Zero;
    }

    private void TellBuff(int eventId, string buffId) => DispatchEvent(eventId, VarStore.CreateVarStore().AddString(buffId));
}
