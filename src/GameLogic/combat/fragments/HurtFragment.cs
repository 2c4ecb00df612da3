/*
 * Turns each hit into one report. FragmentGroup calls SetPrevStoreData and then Execute for each
 * hit of the fragment before, so one instance may report several times before it is recycled.
 */
namespace GameLogic.Combat;

/// <summary>Reports to the server whom the fragment before it has hit. The server decides what comes of it.</summary>
[FragmentType(FragmentType.NormalHurt, typeof(HurtFragment))]
public class HurtFragment : HurtFragmentBase
{
    private string m_targetUid = "";

    public override State Execute()
    {
        // An empty id means that nobody was hit: nothing is sent, and the segment goes on.
        if (!string.IsNullOrEmpty(m_targetUid))
        {
            SendHurtMessage((int)FragmentType.NormalHurt, m_targetUid);
        }
        return State.Succeed;
    }

    public override void SetPrevStoreData(VarStore store)
    {
        // Skips the fragment that has hit, which comes before the id in the store.
        store.GetObject();
        m_targetUid = store.GetString();
    }

    public override void Recycle()
    {
        m_targetUid = "";
        base.Recycle();
    }
}

[FragmentType(FragmentType.NormalHurt, typeof(HurtFragmentParam))]
public class HurtFragmentParam : HurtFragmentParamBase
{
    public override string ToString() => $"1:{attackType}-{beDamage}-{isBeakBack}-{beatBackDis}-{beakBackSpeed}-{isChangeColor}-{coefficient}";
}
