/*
 * Turns the attacker towards the defender, if there is one, and then plays a clip as
 * AnimationFragment does. ClipFragment listens for the clip's end and reports it to the group.
 */
using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Turns the attacker to the target first.</summary>
[FragmentType(FragmentType.LookAnimation, typeof(LookAnimationFragment))]
public class LookAnimationFragment : ClipFragment
{
    public override State Execute()
    {
        if (!TryGetAttacker(out DynamicUnit? attacker) || m_fragParam is not LookAnimationFragmentParam param)
        {
            return State.Failed;
        }
        // Without a defender he keeps his direction, and the clip still plays.
        if (m_globalParams!.defenser != null)
        {
            Vector3 way = m_globalParams.defenserPosition - attacker.Transform.Position;
            // Dropping the height keeps him from tilting up or down: a way of (3, 2, 4) becomes
            // (3, 0, 4).
            attacker.Transform.Rotation = Maths.Look(way with { Y = 0f }, attacker.Transform.Rotation);
            UnitManager.Ins.ForceUpdatePos(attacker);
        }
        return Play(attacker, param.animationName);
    }
}

[FragmentType(FragmentType.LookAnimation, typeof(LookAnimationFragmentParam))]
public class LookAnimationFragmentParam : Params
{
    private string m_animationName = "";

    public string animationName => m_animationName;

    public override void Resolve() => m_animationName = GetString(SkillParamKey.ANIMATION, 0);

    public override string ToString() => $"10:{m_animationName}";
}
