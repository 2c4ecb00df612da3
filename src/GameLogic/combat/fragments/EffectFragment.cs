namespace GameLogic.Combat;

/// <summary>Says which effect the later fragments of the segment show, and makes it ready.</summary>
[FragmentType(FragmentType.Effect, typeof(EffectFragment))]
public class EffectFragment : FragmentBase
{
    private const int MAX_COUNT = 30;

    public override State Execute()
    {
        if (m_fragParam is not EffectFragmentParam param)
        {
            return State.Failed;
        }
        if (!FragmentUtils.IsNullOrEmpty(param.effectName))
        {
            string path = API.Asset.GetPath(param.effectName);
            int poolId = StringHash.Of(path);
            bool isThere = path.Length > 0 && (API.Pool.Has(poolId) || API.Pool.TryPreLoad<EffectWarp>(poolId, path, MAX_COUNT, 0));
            // What is missing has been logged now, and once is enough.
            SetGlobelParam(SkillParamKey.EFFECT_NAME, isThere ? param.effectName : "");
        }
        return State.Succeed;
    }
}

[FragmentType(FragmentType.Effect, typeof(EffectFragmentParam))]
public class EffectFragmentParam : Params
{
    /// <summary>A short name of the Assets table.</summary>
    public string effectName { get; private set; } = "";

    public override void Resolve() => effectName = GetString(SkillParamKey.EFFECT_NAME, 0);

    public override string ToString() => $"11:{effectName}";
}
