using System.Numerics;
using GameLogic.Screens;
using GameLogic.Server;

namespace GameLogic.Combat;

/// <summary>An item on the ground: its light, which flies there from whoever has dropped it.</summary>
public class DropItem : IPool
{
    [RowOf(typeof(AssetsInfo))] public const string DROP_UNIQUE_NAME = "Drop_Unique", DROP_SKILL_ITEM = "Drop_SkillItem";

    /// <summary>Equipment of this quality gets a second light.</summary>
    public const int QUALITY_LEVEL = 3;

    private const float FLOOR_REACH = 10f;
    [RowOf(typeof(SoundInfo))] private const int SOUND_DROP = 10008, SOUND_UNIQUE = 10021;

    /// <summary>By <see cref="EquipType"/>.</summary>
    [RowOf(typeof(AssetsInfo))]
    private static readonly string[] s_itemTypeEffects = ["Drop_Weapon", "Drop_Helmet", "Drop_Gloves", "Drop_Cloth", "Drop_Shoes", "Drop_Acc"];

    /// <summary>The colours of the names: those of equipment by quality, then that of all other items.</summary>
    private static readonly Color[] s_qualityColors = [Color.Hex("#D3DADB"), Color.Hex("#6FC0F7"), Color.Hex("#FFC94D"), Color.Hex("#FF8A57")];
    private static readonly Color s_otherColor = Color.Hex("#D9B4FF");

    private EffectWarp? m_effect;
    private EffectWarp? m_effectLight;
    private string m_effectName = "";
    private EquipNameHead? m_equipName;
    private Tween m_tweener;

    /// <summary>Where the item lies, or will lie.</summary>
    public Vector3 endPos { get; set; }

    public long uniqueId { get; set; }

    public string itemId { get; set; } = "";

    public ItemType itemType { get; set; }

    /// <summary>The quality of equipment; 0 for everything else.</summary>
    public int quality { get; set; }

    /// <summary>Reads the item from the store's cursor on and lets it fly; false for equipment that is not in the table.</summary>
    /// <param name="index">The items of one kill fly one after the other.</param>
    public bool Load(int index, ref VarStore varStore)
    {
        uniqueId = varStore.GetInt64();
        itemId = varStore.GetString();
        itemType = (ItemType)varStore.GetInt();
        Vector3 start = varStore.GetVector3();
        endPos = varStore.GetVector3();
        (m_effectName, quality) = (DROP_SKILL_ITEM, 0);
        if (itemType == ItemType.Equip)
        {
            if (API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(itemId) is not { } info)
            {
                LogUtils.Warning("DropItem::Load not found , itemId = ", itemId);
                return false;
            }
            (m_effectName, quality) = (s_itemTypeEffects[info.equipType], info.quality);
        }
        endPos = BehaviorUtils.GetValidPosition(endPos, FLOOR_REACH);
        m_effectLight = quality == QUALITY_LEVEL ? Take(DROP_UNIQUE_NAME, endPos) : null;
        m_effect = Take(m_effectName, start);
        Hide(m_effectLight);
        Hide(m_effect);
        Fly(start, API.Config!, index);
        return true;
    }

    /// <summary>Shows the light again that <see cref="HideEffect"/> took away.</summary>
    public void ShowEffect()
    {
        if (m_effect == null)
        {
            m_effect = Take(m_effectName, endPos);
        }
        if (m_effectLight == null && quality == QUALITY_LEVEL)
        {
            m_effectLight = Take(DROP_UNIQUE_NAME, endPos);
        }
    }

    public void HideEffect()
    {
        // Otherwise the flight would go on moving the effect after it has gone back to its pool.
        m_tweener.Kill(complete: true);
        Release(ref m_effect);
        Release(ref m_effectLight);
    }

    /// <summary>Shows what the item is called.</summary>
    /// <param name="alpha">How near the hero is, from 0 to 1. A new label stays invisible until the next update.</param>
    public void ShowName(float alpha)
    {
        if (m_equipName is not null)
        {
            m_equipName.alpha = alpha;
            return;
        }
        m_equipName = ObjectPoolEx<EquipNameHead>.Get();
        m_equipName.Load(API.Text.GetUIString(itemId + "_Name"), endPos);
        m_equipName.SetColor(itemType == ItemType.Equip ? s_qualityColors[quality] : s_otherColor);
        m_equipName.alpha = 0f;
        HUDManager.Ins.Add(m_equipName);
    }

    public void HideName()
    {
        if (m_equipName is not null)
        {
            HUDManager.Ins.Remove(m_equipName);
            ObjectPoolEx<EquipNameHead>.Release(m_equipName);
            m_equipName = null;
        }
    }

    public void Clear()
    {
        HideName();
        HideEffect();
    }

    public virtual void Instance()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual void Allocate()
    {
    }

    public virtual void Recycle() => Clear();

    private static EffectWarp? Take(string effectName, Vector3 place)
    {
        EffectWarp? effect = Unit.GetEffect(effectName);
        if (effect != null)
        {
            effect.MaunalDestroy();
            effect.Transform.Position = place;
        }
        return effect;
    }

    private static void Hide(EffectWarp? effect)
    {
        if (effect != null)
        {
            effect.Hide();
        }
    }

    private static void Release(ref EffectWarp? effect)
    {
        if (effect != null)
        {
            // Effects must not be hidden in the pool: nobody shows them when they are reused.
            effect.Show();
            API.Pool.Recycle(effect);
            effect = null;
        }
    }

    private void Fly(Vector3 start, GameConfig config, int index)
    {
        Vector3 top = MathUtils.GetBetweenPointVec3(start, endPos, MathUtils.Distance2D(start, endPos) * config.drop_passDis) with { Y = config.drop_height };
        SmoothPath path = new(start, top, endPos);
        int sound = quality == QUALITY_LEVEL ? SOUND_UNIQUE : SOUND_DROP;
        m_tweener = Tween.Count(0f, 1f, config.drop_time, part => Move(path.At(part)))
            .SetDelay(config.drop_delay * index)
            .OnStart(() =>
            {
                Show(m_effect);
                API.Sound.PlayOneShot(sound);
            })
            .OnComplete(OnCompleteHandler);
        m_tweener = config.drop_Curve is { } curve ? m_tweener.SetEase(curve) : m_tweener;
    }

    private static void Show(EffectWarp? effect)
    {
        if (effect != null)
        {
            effect.Show();
        }
    }

    private void Move(Vector3 place)
    {
        if (m_effect != null)
        {
            m_effect.Transform.Position = place;
        }
    }

    private void OnCompleteHandler() => Show(m_effectLight);
}
