using GameLogic.Data;
using GameLogic.Server;

namespace Velmora.Content.Check;

/// <summary>Buffs that react know when and with what, and tips can tell what they do.</summary>
internal sealed class BuffsWork : TableRule
{
    // What their triggerParams hold: the buff to add, percents, or something that needs no check.
    private static readonly ServerBuffType[] s_addBuff =
    [
        ServerBuffType.BeControl, ServerBuffType.BeInjuredCrit, ServerBuffType.BeInjuredEvd, ServerBuffType.BeInjuredHpLess,
        ServerBuffType.GetHurt, ServerBuffType.MakeCrit, ServerBuffType.HurtAddBuff,
    ];
    private static readonly ServerBuffType[] s_takePercents = [ServerBuffType.Thorny, ServerBuffType.Vampire, ServerBuffType.ManaRegen];
    private static readonly ServerBuffType[] s_reactOtherwise =
    [
        ServerBuffType.Undead, ServerBuffType.BlockDmg, ServerBuffType.Invincible, ServerBuffType.HitBack,
        ServerBuffType.Kill_Prop_Add, ServerBuffType.Hurt_Prop_Add,
    ];

    private static readonly ServerBuffType[] s_reacts = [.. s_addBuff, .. s_takePercents, .. s_reactOtherwise];

    internal override void Check(TableBook book)
    {
        Dictionary<string, TriggerPackageInfo> triggers = book.Rows<TriggerPackageInfo>().DistinctBy(trigger => trigger.triggerID).ToDictionary(trigger => trigger.triggerID);
        foreach (BuffInfo buff in book.Rows<BuffInfo>())
        {
            if (buff.extraAtrPkg == "")
            {
                book.Report(buff, nameof(buff.extraAtrPkg), "every buff needs a package, be it one without values.");
            }
            ServerBuffType type = (ServerBuffType)buff.buffType;
            bool reacts = Reacts(buff);
            if (reacts && !triggers.ContainsKey(buff.triggerEffectPkg))
            {
                book.Report(buff, nameof(buff.triggerEffectPkg), $"a buff of type {buff.buffType} needs one.");
            }
            else if (reacts)
            {
                TriggerPackageInfo trigger = triggers[buff.triggerEffectPkg];
                if (s_addBuff.Contains(type) && !book.Has<BuffInfo>(trigger.triggerParams))
                {
                    book.Report(trigger, nameof(trigger.triggerParams), $"there is no Buff '{trigger.triggerParams}', which {buff.buffID} adds.");
                }
                if (s_takePercents.Contains(type) && !int.TryParse(trigger.triggerParams, out _))
                {
                    book.Report(trigger, nameof(trigger.triggerParams), $"{buff.buffID} needs a whole number of percents.");
                }
            }
        }

        CheckStacking(book);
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

    /// <summary>A buff that its group lets in beside the others is not compared with its own kind any more.</summary>
    private static void CheckStacking(TableBook book)
    {
        foreach (IGrouping<int, BuffInfo> group in book.Rows<BuffInfo>().Where(buff => !Reacts(buff)).GroupBy(buff => buff.buffTypeID))
        {
            if (group.DistinctBy(buff => buff.buffID).Count() == 1)
            {
                continue;
            }
            foreach (BuffInfo buff in group.Where(buff => buff.isUnique != 0 && buff.classifyUnique == 0))
            {
                book.Report(buff, nameof(buff.classifyUnique), $"others have buffTypeID {buff.buffTypeID} as well, and beside them {buff.buffID} would pile up.");
            }
        }
    }

    private static bool Reacts(BuffInfo buff) => s_reacts.Contains((ServerBuffType)buff.buffType);
}
