/*
 * Sets up one segment of a cast and answers its fragments' requests for parameters. Allocate has
 * to come first, as it fetches the dictionaries; Init then builds the final list of fragments and
 * stores a Params and a ResolveParam for each under the same place. GetParam makes a Params
 * resolve itself, and its getters come back here: the indexed ones read the fragment's own pieces,
 * the global ones the blackboard. Each value is corrected on its way out. Recycle hands everything
 * back to the pools.
 */
using System.Numerics;

namespace GameLogic.Combat;

/// <summary>
/// The parameters of one segment of a cast: those that the table gives to each fragment, and a blackboard on which fragments leave
/// values for the later ones. The corrections of the assist skills apply to both.
/// </summary>
public partial class GlobalParams : IPool
{
    /// <summary>
    /// Set from Init to Recycle. Outside that time the properties below fall back to 0, null, an
    /// empty text or the zero vector.
    /// </summary>
    private SkillAssemble? m_skillAssemble;

    // By the fragments' places in the segment.
    private Dictionary<int, ResolveParam> m_resolveParamsDics = null!;
    private Dictionary<int, Params> m_paramDics = null!;

    /// <summary>The segment's blackboard.</summary>
    private Dictionary<string, string> m_globalParams = null!;

    /// <summary>
    /// Created by Init, so values that are read earlier are not corrected.
    /// </summary>
    private SkillCorrectParam? m_correctParam;

    public int skillUid => m_skillAssemble?.skillUid ?? 0;

    public DynamicUnit? attacker => m_skillAssemble?.attacker;

    public DynamicUnit? defenser => m_skillAssemble?.target;

    /// <inheritdoc cref="BaseSkill.targetUid"/>
    public string defenserUid => m_skillAssemble?.targetUid ?? "";

    /// <inheritdoc cref="BaseSkill.targetPosition"/>
    public Vector3 defenserPosition => m_skillAssemble?.targetPosition ?? default;

    public SkillInfo? skillInfo => m_skillAssemble?.skillInfo;

    /// <summary>Takes over a segment, with what the assist skills replace and insert. The result is what is really to be played.</summary>
    public Segment[] Init(SkillAssemble skillAssemble, MainSkillItem mainSkillItem, SkillSegment segment)
    {
        // Needs a fresh Allocate each time: places start at 0 again, and Add would throw at a key
        // that is still in the dictionaries.
        m_skillAssemble = skillAssemble;
        List<Segment> segments = ListPool<Segment>.Get();
        for (int i = 0; i < segment.values.Length; i++)
        {
            IS_KeyValue fragment = segment.values[i];
            // Replacing goes before inserting: where a fragment is replaced, nothing is inserted
            // before it. Types 10, 20, 30 with 20 replaced by 25 and a 40 inserted at index 2
            // become 10, 25, 40, 30. The index i counts the table's fragments, so earlier
            // insertions do not shift it, and an index past the last fragment has no effect. An
            // inserted fragment is not itself looked up for a replacement.
            if (mainSkillItem.TrgGetReplaceValue(fragment.ItemName, out IS_KeyValue? replacement))
            {
                fragment = replacement;
            }
            else if (mainSkillItem.TryGetInsertValue(i, out IS_KeyValue? inserted))
            {
                Add(segments, inserted);
            }
            Add(segments, fragment);
        }
        m_correctParam = ObjectPoolEx<SkillCorrectParam>.Get();
        m_correctParam.Load(mainSkillItem);
        // Copied before the list goes back to its pool, where the next user may fill it.
        Segment[] all = [.. segments];
        ListPool<Segment>.Release(segments);
        return all;
    }

    /// <summary>The parameters of the fragment at this place, as they are now.</summary>
    public Params? GetParam(int index)
    {
        if (m_paramDics.TryGetValue(index, out Params? found))
        {
            // Resolved at each call, not once in Init, so that it picks up what earlier fragments
            // have left on the blackboard by now. The same object is returned each time, and its
            // values change in place.
            found.Resolve();
        }
        return found;
    }

    /// <summary>Reports hits to the server; the store ends with that.</summary>
    public void SendHurt(VarStore store)
    {
        m_skillAssemble?.SendHurt(store);
        // Happens without a cast too, so the caller must not use the store afterwards in either
        // case.
        store.Destroy();
    }

    /// <summary>Writes a value on the blackboard.</summary>
    public void SetValue(string key, string value) => m_globalParams[key] = value;

    /// <summary>
    /// The indexed getters parse first and correct afterwards, so a value that comes from
    /// defaultValue is corrected as well.
    /// </summary>
    public bool GetBool(int index, string key, int position, bool defaultValue) =>
        Correct(key, StringUtils.BoolParse(Piece(index, key, position, "GetBool"), defaultValue));

    public int GetInt(int index, string key, int position, int defaultValue) =>
        Correct(key, StringUtils.IntParse(Piece(index, key, position, "GetInt"), defaultValue));

    public float GetFloat(int index, string key, int position, float defaultValue) =>
        Correct(key, StringUtils.FloatParse(Piece(index, key, position, "GetFloat"), defaultValue));

    /// <summary>
    /// A missing piece counts as an empty text, which a REPLACE correction can still fill.
    /// </summary>
    public string GetString(int index, string key, int position) => Correct(key, Piece(index, key, position, "GetString") ?? "");

    public Vector3 GetVector3(int index, string key, int position) => Correct(key, ToVector3(Piece(index, key, position, "GetVector3")));

    /// <summary>
    /// The blackboard keeps the raw text and corrections apply at reading. Reading a key twice
    /// therefore does not correct it twice, but a value that was read, corrected and written back
    /// under the same key would be.
    /// </summary>
    public bool GetGlobalBool(string key, bool defaultValue) => Correct(key, StringUtils.BoolParse(Shared(key, "GetGlobalBool"), defaultValue));

    public int GetGlobalInt(string key, int defaultValue) => Correct(key, StringUtils.IntParse(Shared(key, "GetGlobalInt"), defaultValue));

    public float GetGlobalFloat(string key, float defaultValue) => Correct(key, StringUtils.FloatParse(Shared(key, "GetGlobalFloat"), defaultValue));

    public string GetGlobalString(string key) => Correct(key, Shared(key, "GetGlobalString") ?? "");

    public Vector3 GetGlobalVector3(string key) => Correct(key, ToVector3(Shared(key, "GetGlobalVector3")));

    /// <summary>
    /// The TryGet getters return the value itself and do not tell whether the key was there. They
    /// differ from the ones above only in giving no warning, which suits values that a fragment may
    /// or may not have left.
    /// </summary>
    public bool TryGetGlobalBool(string key, bool defaultValue) => Correct(key, StringUtils.BoolParse(m_globalParams.GetValueOrDefault(key), defaultValue));

    public int TryGetGlobalInt(string key, int defaultValue) => Correct(key, StringUtils.IntParse(m_globalParams.GetValueOrDefault(key), defaultValue));

    public float TryGetGlobalFloat(string key, float defaultValue) => Correct(key, StringUtils.FloatParse(m_globalParams.GetValueOrDefault(key), defaultValue));

    public string TryGetGlobalString(string key) => Correct(key, m_globalParams.GetValueOrDefault(key, ""));

    public Vector3 TryGetGlobalVector3(string key) => Correct(key, ToVector3(m_globalParams.GetValueOrDefault(key)));

    public override string ToString() => $"{string.Concat(m_paramDics.Values.Select(static parameters => $"{parameters},"))} skillUid = {skillUid}";

    public virtual void Instance()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual void Allocate()
    {
        m_resolveParamsDics = DictionaryPool<int, ResolveParam>.Get();
        m_globalParams = DictionaryPool<string, string>.Get();
        m_paramDics = DictionaryPool<int, Params>.Get();
    }

    public virtual void Recycle()
    {
        // The contents go back before the dictionaries, which belong to the pool once they are
        // released. The fields still point to them until the next Allocate, so nothing may be read
        // or written in between.
        foreach (Params parameters in m_paramDics.Values)
        {
            SkillFactory.Ins.Recycle(parameters);
        }
        foreach (ResolveParam pieces in m_resolveParamsDics.Values)
        {
            ObjectPoolEx<ResolveParam>.Release(pieces);
        }
        DictionaryPool<int, ResolveParam>.Release(m_resolveParamsDics);
        DictionaryPool<string, string>.Release(m_globalParams);
        DictionaryPool<int, Params>.Release(m_paramDics);
        // Null when the object was allocated but Init never ran.
        if (m_correctParam is not null)
        {
            ObjectPoolEx<SkillCorrectParam>.Release(m_correctParam);
            m_correctParam = null;
        }
        m_skillAssemble = null;
    }

    /// <summary>
    /// The components are separated by '|' because the dash already separates the pieces.
    /// </summary>
    private static Vector3 ToVector3(string? text) => text is null ? default : StringUtils.Vector3Parse(text, '|');

    private void Add(List<Segment> segments, IS_KeyValue fragment)
    {
        // An unknown type is left out with a warning, and the rest of the segment is still played.
        if (SkillFactory.Ins.GetParams(fragment.ItemName) is not { } parameters)
        {
            LogUtils.Warning("GlobalParams::Add there is no fragment type = ", fragment.ItemName.ToString(), " skillID = ", skillInfo?.skillID);
            return;
        }
        // Counts the fragments accepted so far, not those of the table. When the second of three
        // is unknown, the others get places 0 and 1. The places thus match the indexes of the
        // array that Init returns, and GetParam can be called with those.
        int place = segments.Count;
        parameters.Load(place, this);
        m_paramDics.Add(place, parameters);
        ResolveParam pieces = ObjectPoolEx<ResolveParam>.Get();
        pieces.Load(fragment.ItemVaule);
        m_resolveParamsDics.Add(place, pieces);
        // Carries the table's text as it is; corrections show only through the getters.
        segments.Add(new Segment((FragmentType)fragment.ItemName, fragment.ItemVaule));
    }

    private string? Piece(int index, string key, int position, string operation)
    {
        if (m_resolveParamsDics.TryGetValue(index, out ResolveParam? pieces))
        {
            // A position beyond the pieces gives null without a warning, since a table text may
            // leave out its last values. Only an unknown fragment place is reported.
            return pieces[position];
        }
        LogUtils.Warning("GlobalParams::", operation, " not found key = ", key);
        return null;
    }

    private string? Shared(string key, string operation)
    {
        // The operation's name serves the warning alone, to tell which getter missed the key.
        if (m_globalParams.TryGetValue(key, out string? value))
        {
            return value;
        }
        LogUtils.Warning("GlobalParams::", operation, " not found key = ", key);
        return null;
    }

    /// <summary>A fragment that is to be played.</summary>
    public readonly record struct Segment(FragmentType type, string value);
}
