using System.Numerics;

namespace GameLogic.Client;

/// <summary>Shows an effect on the unit, with which it goes.</summary>
public class PlayEffect : ActionTask
{
    private float curTime;

    [RowOf(typeof(AssetsInfo))]
    public string assetId { get; set; } = "";

    public float delayTime { get; set; }

    /// <summary>Seen from the slot.</summary>
    public Vector3 playEffectPos { get; set; }

    /// <inheritdoc cref="playEffectPos"/>
    public Vector3 playEffectRotation { get; set; }

    public Slot slot { get; set; } = Slot.SelfBody;

    protected override void OnStart() => curTime = (float)Time.Real;

    protected override TreeStatus OnUpdate()
    {
        if ((float)Time.Real - curTime <= delayTime)
        {
            return TreeStatus.Running;
        }
        EffectWarp? effect = Unit.GetEffect(assetId);
        if (effect != null)
        {
            effect.Transform.SetParent(GetComponent<Unit>()!.GetModelSlot(slot), keepWorld: false);
            effect.Transform.LocalPosition = playEffectPos;
            effect.Transform.LocalRotation = Maths.Euler(playEffectRotation);
        }
        return TreeStatus.Success;
    }
}
