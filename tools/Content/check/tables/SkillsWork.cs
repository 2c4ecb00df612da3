/*
 * Checks skills in several passes: the segments of each skill, then the effects of all skills
 * together, then the items, tags and assist skills that refer to them. CheckSegments goes through
 * the fragments in order and hands each to CheckFragment, which looks up the rows that it names;
 * assist skills use the same method for their replacement. CheckEffects stands apart because one
 * skill can decide how an effect of another behaves. The static tables at the top say which
 * fragment types are known and what they refer to.
 */
using GameLogic.Combat;
using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>Skills have for each segment what belongs to it, and their fragments name what is there.</summary>
internal sealed class SkillsWork : TableRule
{
    /// <summary>
    /// The number of shares that elementType must have in each skill.
    /// </summary>
    private const int Elements = 5;

    // What assist skills can change.
    private static readonly HashSet<string> s_parameters = [.. typeof(SkillParamKey).GetFields().Select(static field => field.Name)];

    // Fragments that find out whom a skill hits; a hurt fragment does nothing unless it follows one of them.
    private static readonly FragmentType[] s_mechanisms =
    [
        FragmentType.TrackMechanism, FragmentType.TimeMechanism, FragmentType.AngleMechanism, FragmentType.MutilsMechanism, FragmentType.NormalMechanism,
    ];

    /// <summary>
    /// The mechanisms whose segments hand their effects back by hand; CheckEffects treats the two
    /// other mechanisms like segments without a shot.
    /// </summary>
    private static readonly FragmentType[] s_shots = [FragmentType.TrackMechanism, FragmentType.AngleMechanism, FragmentType.MutilsMechanism];

    // What the parameters of a fragment name, by its type: the number of the parameter, and the rows that are meant.
    private static readonly Dictionary<FragmentType, (int Parameter, Type Row)[]> s_fragments = new()
    {
        [FragmentType.Aniamtion] = [],
        [FragmentType.NormalHurt] = [(0, typeof(RadiusTypeInfo))],
        [FragmentType.TrackMechanism] = [(1, typeof(SoundInfo))],
        [FragmentType.TimeMechanism] = [(1, typeof(SoundInfo))],
        [FragmentType.AngleMechanism] = [(5, typeof(SoundInfo))],
        [FragmentType.MutilsMechanism] = [(4, typeof(SoundInfo))],
        [FragmentType.Summoning] = [(1, typeof(PartnerInfo))],
        [FragmentType.NormalMechanism] = [(4, typeof(SoundInfo))],
        [FragmentType.LookAnimation] = [],
        [FragmentType.Effect] = [(0, typeof(AssetsInfo))],
        [FragmentType.Restore] = [(0, typeof(RadiusTypeInfo))],
        [FragmentType.Sound] = [(0, typeof(SoundInfo))],
    };

    internal override void Check(TableBook book)
    {
        foreach (SkillInfo skill in book.Rows<SkillInfo>())
        {
            CheckSegments(book, skill);
        }
        CheckEffects(book);
        foreach (SkillitemInfo item in book.Rows<SkillitemInfo>())
        {
            // The kind of item decides which table its skillID refers to, so an assist item is not
            // satisfied by an ordinary skill with the same ID.
            Type table = item.itemType == (int)SkillItemType.Assists ? typeof(AssistSkillInfo) : typeof(SkillInfo);
            if (!book.Has(table, item.skillID))
            {
                book.Report(item, nameof(item.skillID), $"there is no {table.Name.Replace("Info", "")} '{item.skillID}'.");
            }
        }
        HashSet<string> owned = [.. book.Rows<SkillitemInfo>().Where(item => item.itemType != (int)SkillItemType.None).Select(item => item.itemID)];
        // Goes by the name of the column, so any row class with a normalSkill is covered, whether
        // it holds one item or a list.
        foreach (TableBook.Cell cell in book.Cells.Where(cell => cell.Column.Name == nameof(MonsterInfo.normalSkill)))
        {
            foreach (object? item in cell.Values.Where(item => owned.Contains($"{item}")))
            {
                cell.Report($"'{item}' is for players to own; those that come with a unit or a weapon have itemType 0.");
            }
        }
        // Tags of assist skills count too, so an assist skill may act on another one.
        HashSet<string> tags = [.. book.Rows<SkillInfo>().SelectMany(skill => skill.skillTag), .. book.Rows<AssistSkillInfo>().SelectMany(skill => skill.skillTag)];
        foreach (AssistSkillInfo assist in book.Rows<AssistSkillInfo>())
        {
            if (!tags.Contains(assist.effectTag))
            {
                book.Report(assist, nameof(assist.effectTag), $"no skill has the tag '{assist.effectTag}'.");
            }
            // Keys are compared with the names of the fields in SkillParamKey, not with their
            // values.
            foreach (SkillCorrection correction in assist.skillValue.values.Where(static correction => !s_parameters.Contains(correction.key)))
            {
                book.Report(assist, nameof(assist.skillValue), $"fragments have no parameter '{correction.key}'.");
            }
            // With updateType 0 the replacement is not looked at, whatever it holds.
            if (assist.updateType != 0)
            {
                CheckFragment(book, assist, nameof(assist.replaceValue), assist.replaceValue);
            }
        }
    }

    /// <summary>
    /// The cast accepts any number; an unknown one becomes a value outside the enum, which
    /// CheckFragment reports.
    /// </summary>
    private static FragmentType TypeOf(IS_KeyValue fragment) => (FragmentType)fragment.ItemName;

    /// <summary>Shots and what shows a buff are given back by hand, and from then on such an effect never ends by itself.</summary>
    private static void CheckEffects(TableBook book)
    {
        // Effects given back by hand, beginning with those of buffs; segments with shots add
        // theirs below.
        HashSet<string> byHand = [.. book.Rows<BuffInfo>().Select(static buff => buff.buffEffect)];
        // Uses of an effect that count on it ending by itself, each with its skill. The hit effect
        // of a skill belongs here even if the skill shoots.
        List<(SkillInfo Skill, string Effect)> alone = [.. book.Rows<SkillInfo>().Select(static skill => (skill, skill.hitEffect))];
        foreach (SkillInfo skill in book.Rows<SkillInfo>())
        {
            // Effects that assist skills can put in place of the skill's own; an assist skill
            // applies if its effectTag is among the tags of the skill.
            string[] others = [.. book.Rows<AssistSkillInfo>().Where(assist => skill.skillTag.Contains(assist.effectTag))
                .SelectMany(static assist => assist.skillValue.values).Where(static correction => correction.key == SkillParamKey.EFFECT_NAME).Select(static correction => correction.strValue)];
            foreach (SkillSegment segment in skill.skillValue)
            {
                string[] effects = [.. segment.values.Where(static fragment => TypeOf(fragment) == FragmentType.Effect).Select(static fragment => fragment.ItemVaule), .. others];
                if (segment.values.Any(static fragment => s_shots.Contains(TypeOf(fragment))))
                {
                    byHand.UnionWith(effects);
                }
                else if (segment.values.Any(static fragment => TypeOf(fragment) == FragmentType.Effect))
                {
                    // Replacements count only where the segment has an effect fragment that they
                    // could replace.
                    alone.AddRange(effects.Select(effect => (skill, effect)));
                }
            }
        }
        // Compared after all skills are collected, since a later skill may turn an effect into a
        // shot. If one skill shows "Flash" alone and another shoots it, the first is reported.
        foreach ((SkillInfo skill, string effect) in alone.Where(use => use.Effect != "" && byHand.Contains(use.Effect)))
        {
            book.Report(skill, nameof(skill.skillValue), $"'{effect}' is a shot or shows a buff as well, so here it would never end.");
        }
    }

    private static void CheckSegments(TableBook book, SkillInfo skill)
    {
        int count = skill.skillValue.Length;
        // Each list needs one value per segment, but addEffect may also be empty.
        foreach ((string column, int values) in ((string, int)[])[(nameof(skill.hitTime), skill.hitTime.Length), (nameof(skill.skillIntensity), skill.skillIntensity.Length), (nameof(skill.addEffect), skill.addEffect.Length)])
        {
            if (values != count && !(values == 0 && column == nameof(skill.addEffect)))
            {
                book.Report(skill, column, $"there are {values} values for {count} segments.");
            }
        }
        if (skill.elementType.Length != Elements)
        {
            book.Report(skill, nameof(skill.elementType), $"there are {skill.elementType.Length} shares, not {Elements}.");
        }
        // Equal times are allowed: 0, 200, 200 passes and 0, 300, 200 does not.
        if (!skill.hitTime.SequenceEqual(skill.hitTime.Order()))
        {
            book.Report(skill, nameof(skill.hitTime), "a segment begins before the one in front of it.");
        }
        foreach (SkillSegment segment in skill.skillValue)
        {
            // Starts anew in each segment, so a mechanism in one segment finds no target for a
            // hurt fragment in the next.
            IS_KeyValue? last = null;
            foreach (IS_KeyValue fragment in segment.values)
            {
                CheckFragment(book, skill, nameof(skill.skillValue), fragment);
                // Only the fragment directly in front counts: a mechanism, then an effect, then a
                // hurt fragment is reported.
                if (TypeOf(fragment) == FragmentType.NormalHurt && (last is null || !s_mechanisms.Contains(TypeOf(last))))
                {
                    book.Report(skill, nameof(skill.skillValue), $"'{fragment.ItemName}:{fragment.ItemVaule}' hurts nobody, for nothing in front of it finds a target.");
                }
                last = fragment;
            }
            CheckAim(book, skill, segment);
        }
    }

    /// <summary>A blow at what is in front needs a turn to the target before.</summary>
    private static void CheckAim(TableBook book, SkillInfo skill, SkillSegment segment)
    {
        // The first clip and the first hurt fragment of the segment are compared; LookAnimation
        // does not count as a clip here.
        IS_KeyValue? clip = Array.Find(segment.values, static fragment => TypeOf(fragment) == FragmentType.Aniamtion);
        IS_KeyValue? hurt = Array.Find(segment.values, static fragment => TypeOf(fragment) == FragmentType.NormalHurt);
        // The area is the number before the first dash, so "12-3" means area 12. A report needs
        // reference 0 and a shape with a direction: a rectangle, or a sector of less than 360
        // degrees. A full circle hits whichever way the figure faces.
        if (clip is not null && hurt is not null
            && book.Rows<RadiusTypeInfo>().FirstOrDefault(area => $"{area.id}" == hurt.ItemVaule.Split('-')[0]) is { reference: 0 } area
            && ((AttackType)area.radiusType == AttackType.RECTANGLE || ((AttackType)area.radiusType == AttackType.SECTOR && area.radiusAngle < 360)))
        {
            book.Report(skill, nameof(skill.skillValue), $"'{clip.ItemName}:{clip.ItemVaule}' does not turn to the target, and '{hurt.ItemName}:{hurt.ItemVaule}' hits only what is in front.");
        }
    }

    private static void CheckFragment(TableBook book, object row, string column, IS_KeyValue fragment)
    {
        // An unknown type ends the check, for nothing tells what its parameters name. A known type
        // with an empty list passes without a lookup.
        if (!s_fragments.TryGetValue(TypeOf(fragment), out (int Parameter, Type Row)[]? names))
        {
            book.Report(row, column, $"there is no fragment type {fragment.ItemName}.");
            return;
        }
        // Empty pieces are dropped before counting, so in "a--b" parameter 1 is "b".
        string[] parameters = fragment.ItemVaule.Split('-', StringSplitOptions.RemoveEmptyEntries);
        foreach ((int parameter, Type named) in names)
        {
            // A sound may be left out.
            string key = parameters.ElementAtOrDefault(parameter) ?? "";
            // A parameter that is not there gives an empty key. For a sound that passes, as does
            // "0"; for other rows it is looked up like any key and reported if not found.
            if (!book.Has(named, key) && !(named == typeof(SoundInfo) && key is "" or "0"))
            {
                book.Report(row, column, $"'{fragment.ItemName}:{fragment.ItemVaule}' names no {named.Name.Replace("Info", "")}: '{key}'.");
            }
        }
    }
}
