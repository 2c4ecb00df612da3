using System.Numerics;
using Velmora.BasicLib.Pool;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>Something that a raider leaves behind. It belongs to the champion as soon as he walks over it.</summary>
internal sealed class Prize : Pooled
{
    private static readonly string[] s_kinds = ["Weapon", "Helmet", "Gloves", "Shoes", "Cloth", "Acc", "SkillItem"];

    public static void Drop(Vector3 place)
    {
        Prize prize = PoolMgr.Ins.Get<Prize>("effects/loot/Drop_" + s_kinds[Chance.Range(0, s_kinds.Length)])!;
        prize.Transform.SetPlace(place + Vector3.UnitY * 1.6f, Quaternion.Identity);
        prize.Transform.MoveTo(place, 0.7f).SetEase(Ease.OutBounce);
    }

    public override void Instance()
    {
        TriggerArea area = SceneObject.AddComponent<TriggerArea>();
        (area.Radius, area.Layers) = (1f, Layers.Mask("Player"));
        area.Entered += _ =>
        {
            Sounds.Ins.Play("sounds/loot/PickUp", Transform.Position);
            PoolMgr.Ins.Recycle(this);
        };
    }
}
