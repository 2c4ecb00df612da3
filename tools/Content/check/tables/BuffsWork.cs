using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>Buffs that react know when and with what, and tips can tell what they do.</summary>
internal sealed class BuffsWork : TableRule
{
    private static readonly int[] s_addBuff = [5, 6, 7, 8, 9, 10, 11];
    private static readonly int[] s_takePercents = [15, 16, 17];
    private static readonly int[] s_reactOtherwise = [12, 13, 14, 18, 21, 22];

    internal override void Check(TableBook book)
    {
        Dictionary<string, TriggerPackageInfo> triggers = book.Rows<TriggerPackageInfo>().DistinctBy(trigger => trigger.triggerID).ToDictionary(trigger => trigger.triggerID);
        foreach (BuffInfo buff in book.Rows<BuffInfo>())
        {
            if (buff.extraAtrPkg == "")
            {
                book.Report(buff, nameof(buff.extraAtrPkg), "every buff needs a package, be it one without values.");
            }
            bool reacts = s_addBuff.Concat(s_takePercents).Concat(s_reactOtherwise).Contains(buff.buffType);
            if (reacts && !triggers.ContainsKey(buff.triggerEffectPkg))
            {
                book.Report(buff, nameof(buff.triggerEffectPkg), $"a buff of type {buff.buffType} needs one.");
            }
            else if (reacts)
            {
                TriggerPackageInfo trigger = triggers[buff.triggerEffectPkg];
                if (s_addBuff.Contains(buff.buffType) && !book.Has<BuffInfo>(trigger.triggerParams))
                {
                    book.Report(trigger, nameof(trigger.triggerParams), $"there is no Buff '{trigger.triggerParams}', which {buff.buffID} adds.");
                }
                if (s_takePercents.Contains(buff.buffType) && !int.TryParse(trigger.triggerParams, out _))
                {
                    book.Report(trigger, nameof(trigger.triggerParams), $"{buff.buffID} needs a whole number of percents.");
                }
            }
        }

        Dictionary<string, BuffInfo> buffs = book.Rows<BuffInfo>().DistinctBy(buff => buff.buffID).ToDictionary(buff => buff.buffID);
        foreach (SkillInfo skill in book.Rows<SkillInfo>())
        {
            foreach (string effect in skill.addEffect)
            {
                if (buffs.TryGetValue(effect, out BuffInfo? buff) && buff.buffIntensity == 0 && !buffs.ContainsKey("Tri_Eff_" + buff.triggerEffectPkg))
                {
                    book.Report(skill, nameof(skill.addEffect), $"tips cannot tell how strong {effect} is: there is no Buff 'Tri_Eff_{buff.triggerEffectPkg}'.");
                }
            }
        }
    }
}
