/*
 * Plays the sound whose id Resolve has stored and succeeds at once, without waiting for the sound
 * to finish.
 */
namespace GameLogic.Combat;

[FragmentType(FragmentType.Sound, typeof(SoundFragment))]
public class SoundFragment : FragmentBase
{
    public override State Execute()
    {
        // Parameters of another type play nothing and still succeed.
        if (m_fragParam is SoundFragmentParam param)
        {
            API.Sound.PlayOneShot(param.soundId);
        }
        return State.Succeed;
    }
}

[FragmentType(FragmentType.Sound, typeof(SoundFragmentParam))]
public class SoundFragmentParam : Params
{
    public int soundId { get; private set; }

    public override void Resolve() => soundId = GetInt(SkillParamKey.ANIMATION, 0, 0);

    public override string ToString() => $"13:{soundId}";
}
