/*
 * Serves each hit report with a fragment from ServerSkillManager, which runs at once and is
 * recycled when it dispatches its end. Damage here skips the base class's count, so the number of
 * reports does not end the cast; the base class's five-second timer does.
 */
namespace GameLogic.Server;

/// <summary>A cast that serves any number of hits for as long as it lives.</summary>
[ServerSkillType(SkillType.Assemble, typeof(ServerSkillAssemble))]
public class ServerSkillAssemble : ServerSkillBase
{
    private readonly OnBubbleEventHandler m_onFragmentEnd;

    public ServerSkillAssemble() => m_onFragmentEnd = OnFragmentLifeTimeEndHandler;

    public override void Damage(VarStore hurt) => RecivedDamageRequest(hurt);

    /// <summary>
    /// The base class raises segment only after this call, so the first segment is sent as 0.
    /// </summary>
    public override VarStore RecivedPlaySkillRequest() => VarStore.CreateVarStore().AddInt(uniqueId).AddInt(segment);

    public override void RecivedDamageRequest(VarStore hurt)
    {
        // Taken first, because the fragment reads its own fields from the same store after it.
        FragmentType type = (FragmentType)hurt.GetInt();
        if (ServerSkillManager.Ins.GetFragment(type) is not { } fragment)
        {
            LogUtils.Warning("ServerSkillAssemble::RecivedDamageRequest not found type = ", type.ToString());
            return;
        }
        fragment.Init(this, hurt);
        fragment.AddEventListener(ServerFragmentBase.FRAGMENT_LIFETIME_END, m_onFragmentEnd);
        fragment.Execute(hurt);
    }

    private void OnFragmentLifeTimeEndHandler(VarStore store)
    {
        if (store.GetObject() is ServerFragmentBase fragment)
        {
            // Must come before recycling, or this cast would still be called when the pooled
            // fragment serves another.
            fragment.RemoveEventListener(ServerFragmentBase.FRAGMENT_LIFETIME_END, m_onFragmentEnd);
            ServerSkillManager.Ins.Recycle(fragment);
        }
        else
        {
            LogUtils.Error("ServerSkillAssemble::OnFragmentLifeTimeEndHandler fragment is null!");
        }
    }
}
