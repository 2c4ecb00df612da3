/*
 * Compares the clips that skills ask for with those in a figure's model, and reports what the
 * model lacks. Check first fills two maps, from item to clips and from asset name to path; Compare
 * reads both, so they must be filled before its first call. Monsters and partners are held against
 * their own normalSkill, hero models against one shared list of items.
 */
using GameLogic.Combat;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>Every figure has the clips that its skills play; without one it would stand still.</summary>
internal sealed class FiguresHaveTheirClips : TableRule
{
    // The fragments that move who uses the skill.
    private static readonly FragmentType[] s_moves = [FragmentType.Aniamtion, FragmentType.LookAnimation];

    private Dictionary<string, string[]> _clips = [];
    private ILookup<string, string> _paths = null!;

    internal override void Check(TableBook book)
    {
        // DistinctBy keeps the first row of a repeated ID, because ToDictionary would throw on the
        // second.
        Dictionary<string, string[]> skills = book.Rows<SkillInfo>().DistinctBy(skill => skill.skillID).ToDictionary(skill => skill.skillID, ClipsOf);
        // An item whose skill has no row gets an empty list, and so no report about clips.
        _clips = book.Rows<SkillitemInfo>().DistinctBy(item => item.itemID).ToDictionary(item => item.itemID, item => skills.GetValueOrDefault(item.skillID, []));
        _paths = book.Rows<AssetsInfo>().ToLookup(asset => asset.name, asset => asset.path);
        foreach (CreatureInfo creature in book.Rows<MonsterInfo>().Concat<CreatureInfo>(book.Rows<PartnerInfo>()))
        {
            Compare(book, creature, nameof(creature.normalSkill), creature.model, creature.normalSkill);
        }
        string[] owned =
        [
            .. book.Rows<SkillitemInfo>().Where(item => item.itemType == (int)SkillItemType.Main).Select(item => item.itemID),
            .. book.Rows<EquipmentInfo>().Select(equip => equip.normalSkill).Distinct(),
            .. book.Rows<GameConfig>().Select(config => config.equip_default_skill),
        ];
        foreach (HeroInfo hero in book.Rows<HeroInfo>().DistinctBy(hero => hero.model))
        {
            Compare(book, hero, nameof(hero.model), hero.model, owned);
        }
    }

    /// <summary>
    /// The clip stands before the first dash, so "Slash-0-1" asks for "Slash".
    /// </summary>
    private static string[] ClipsOf(SkillInfo skill) =>
        [.. skill.skillValue.SelectMany(segment => segment.values).Where(fragment => s_moves.Contains((FragmentType)fragment.ItemName)).Select(fragment => fragment.ItemVaule.Split('-')[0]).Distinct()];

    private void Compare(TableBook book, object row, string column, string model, IEnumerable<string> items)
    {
        string path = _paths[model].FirstOrDefault("");
        // An unknown model gives the path "", and a model that is not packaged or has no figure
        // offers no clips to compare, so it is passed over without a report.
        if (!book.Assets.Contains(path) || Resources.Load<SceneObject>(path)?.GetComponentInChildren<FigureRenderer>()?.Model is not { } figure)
        {
            return;
        }
        foreach (string item in items)
        {
            foreach (string clip in _clips.GetValueOrDefault(item, []).Except(figure.Clips.Select(clip => clip.Name)))
            {
                book.Report(row, column, $"{model} has no clip '{clip}', which {item} plays.");
            }
        }
    }
}
