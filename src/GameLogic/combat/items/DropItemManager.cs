using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using GameLogic.Screens;
using GameLogic.Server;

namespace GameLogic.Combat;

/// <summary>What lies on the ground after kills. The hero picks it up by walking over it, as far as the player's settings let him.</summary>
public class DropItemManager : Singler<DropItemManager>, ISingler
{
    private const float TIMER_DELAY = 0.1f;
    private const float SHOW_DROPITEM_NAME = 10f;
    private const float HIDE_EFFECT_DROPITEM = 30f;
    private const float PICK_DISTANCE = 1f;

    [RowOf(typeof(SoundInfo))] private const int PICK_UP_SOUND = 10009;

    /// <summary>The error for a full bag, shown at every tenth update.</summary>
    private const int BAG_FULL_ERROR = 1002, TELL_PERIODS = 10;

    private readonly Dictionary<long, DropItem> m_dropItems = [];

    /// <summary>Those to be picked up, in the order in which they came.</summary>
    private readonly List<long> m_pickDropItems = [];

    private Timer? m_dropItemtimer;
    private bool m_isLimitMax;

    public virtual void OnInit()
    {
    }

    public void Register() => API.NetEvent.Add(NetEventId.SERVER_CLIENT_DROP_ITEMS, OnDropItemHandler);

    public void UnRegister() => API.NetEvent.Remove(NetEventId.SERVER_CLIENT_DROP_ITEMS, OnDropItemHandler);

    /// <param name="state">Whether the bag is full, so that everything stays where it is.</param>
    public void SetBagCountState(bool state) => m_isLimitMax = state;

    /// <summary>Whether there is something left that the hero can pick up.</summary>
    public bool CheckHasDropItem() => !m_isLimitMax && m_pickDropItems.Count > 0;

    /// <summary>Finds the nearest item that the hero can pick up.</summary>
    /// <param name="realDis">The squared distance on the ground.</param>
    public bool GetNearestDropItem(Vector3 center, [NotNullWhen(true)] out DropItem? dropItem, out float realDis)
    {
        (dropItem, realDis) = (null, float.MaxValue);
        if (!CheckHasDropItem())
        {
            return false;
        }
        foreach (long uniqueId in m_pickDropItems)
        {
            if (m_dropItems.TryGetValue(uniqueId, out DropItem? candidate) && MathUtils.Distance2D2(center, candidate.endPos) is float distance && distance < realDis)
            {
                (dropItem, realDis) = (candidate, distance);
            }
        }
        return dropItem is not null;
    }

    /// <summary>Tells the server that the hero has picked the item up.</summary>
    public void PickDropItemSucceed(DropItem dropItem)
    {
        GuidanceManager.Ins.CheckPickItem(dropItem);
        API.DataService.bagData?.Expect(dropItem.uniqueId);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_PICK_DROP_ITEM_SUCCEED, VarStore.CreateVarStore().AddInt64(dropItem.uniqueId));
    }

    /// <summary>Takes everything off the ground.</summary>
    public void Clear()
    {
        foreach (DropItem dropItem in m_dropItems.Values)
        {
            ObjectPoolEx<DropItem>.Release(dropItem);
        }
        m_dropItems.Clear();
        m_pickDropItems.Clear();
        m_dropItemtimer?.Stop();
        GuidanceManager.Ins.Clear();
    }

    private void OnDropItemHandler(VarStore varStore)
    {
        Vector3 place = varStore.GetVector3();
        bool hasGold = varStore.GetBool();
        int count = varStore.GetBool() ? varStore.GetInt() : 0;
        for (int i = 0; i < count; i++)
        {
            DropItem dropItem = ObjectPoolEx<DropItem>.Get();
            if (!dropItem.Load(i, ref varStore))
            {
                ObjectPoolEx<DropItem>.Release(dropItem);
                continue;
            }
            m_dropItems.Add(dropItem.uniqueId, dropItem);
            (place, hasGold) = (dropItem.endPos, true);
            if (dropItem.itemType != ItemType.Equip || dropItem.quality >= API.Setting.pickQuality)
            {
                m_pickDropItems.Add(dropItem.uniqueId);
            }
        }
        if (m_dropItems.Count > 0)
        {
            StartTimer();
        }
        if (hasGold)
        {
            HUDManager.Ins.PlayGoldEffect(place);
        }
    }

    private void StartTimer()
    {
        // A reset ends all timers, this one too.
        if (m_dropItemtimer is null or { destroied: true })
        {
            m_dropItemtimer = Timer.Get();
            m_dropItemtimer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnDropItemTimerUpdateHandler);
            m_dropItemtimer.Init(TIMER_DELAY, 0);
        }
        m_dropItemtimer.Start();
    }

    private void OnDropItemTimerUpdateHandler(VarStore varStore)
    {
        Player? player = UnitManager.Ins.player;
        if (m_dropItems.Count == 0 || player == null)
        {
            m_dropItemtimer!.Stop();
            return;
        }
        Vector3 place = player.Transform.Position;
        foreach (DropItem dropItem in m_dropItems.Values)
        {
            float distance = MathUtils.Distance2D(place, dropItem.endPos);
            if (distance <= SHOW_DROPITEM_NAME)
            {
                dropItem.ShowName(1f - distance / SHOW_DROPITEM_NAME);
            }
            else
            {
                dropItem.HideName();
            }
            if (distance <= HIDE_EFFECT_DROPITEM)
            {
                dropItem.ShowEffect();
            }
            else
            {
                dropItem.HideEffect();
            }
        }
        PickUp(place);
    }

    private void PickUp(Vector3 place)
    {
        for (int i = 0; i < m_pickDropItems.Count;)
        {
            if (!m_dropItems.TryGetValue(m_pickDropItems[i], out DropItem? dropItem) || !MathUtils.Distance2DLessEqual(place, dropItem.endPos, PICK_DISTANCE))
            {
                i++;
            }
            else if (m_isLimitMax)
            {
                if (m_dropItemtimer!.currentCount % TELL_PERIODS == 0)
                {
                    API.CommonUI.ShowSystemError(BAG_FULL_ERROR);
                    return;
                }
                i++;
            }
            else
            {
                API.Sound.PlayOneShot(PICK_UP_SOUND);
                PickDropItemSucceed(dropItem);
                m_pickDropItems.RemoveAt(i);
                m_dropItems.Remove(dropItem.uniqueId);
                ObjectPoolEx<DropItem>.Release(dropItem);
            }
        }
    }
}
