/*
 * Takes a clip's name from the segment's parameters and hands it to ClipFragment.Play, which fits
 * it to the cast time and reports its end later.
 */
namespace GameLogic.Combat;

/// <summary>Plays the clip in whatever direction the attacker looks.</summary>
[FragmentType(FragmentType.Aniamtion, typeof(AnimationFragment))]
public class AnimationFragment : ClipFragment
{
    /// <summary>
    /// Without an attacker, or with parameters of another kind, the segment ends here.
    /// </summary>
    public override State Execute() =>
        TryGetAttacker(out DynamicUnit? attacker) && m_fragParam is AnimationFragmentParam param ? Play(attacker, param.animationName) : State.Failed;
}

[FragmentType(FragmentType.Aniamtion, typeof(AnimationFragmentParam))]
public class AnimationFragmentParam : Params
{
    private string m_animationName = "";

    public string animationName => m_animationName;

    public override void Resolve() => m_animationName = GetString(SkillParamKey.ANIMATION, 0);

    public override string ToString() => $"0:{m_animationName}";
}
