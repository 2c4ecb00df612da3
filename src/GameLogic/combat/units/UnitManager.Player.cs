using System.Numerics;

namespace GameLogic.Combat;

// Without a hero these methods do nothing, unless their comment says otherwise.
public partial class UnitManager
{
    private PlayerWarp? m_playerWarp;

    /// <summary>Where the hero appears in the town; null for the default place.</summary>
    private Vector3? m_playerDefalutPos;

    /// <summary>The hero; none before the first login.</summary>
    public Player? player => m_playerWarp == null ? null : m_playerWarp.player;

    /// <summary>The hero's numbers; none without a hero.</summary>
    public PlayerProp? playerProp => m_playerWarp == null ? null : m_playerWarp.player.unitProp as PlayerProp;

    /// <summary>Makes the hero, who takes the records over. He is hidden until <see cref="ShowPlayer"/>.</summary>
    public Player CreatePlayer(PlayerProp roleProp, DynamicProp dyProp, UsedSkillGroup skillGroup)
    {
        PlayerWarp warp = API.Pool.Get<PlayerWarp>(API.Asset.GetPath("Role"), isResident: true)!;
        warp.Transform.SetParent(null);
        if (warp != m_playerWarp)
        {
            // The same object stays through all scenes.
            GameDontDestroys.Instance.DontDestroyOnLoad(warp.SceneObject);
            m_playerWarp = warp;
        }
        warp.Load(roleProp, dyProp, skillGroup);
        warp.Name = roleProp.uniqueId;
        Add(warp.player);
        return warp.player;
    }

    /// <summary>Lets the hero appear in a beam of light. Needs a hero.</summary>
    /// <param name="action">Called after so many seconds.</param>
    public void ShowPlayer(float interval, Action? action)
    {
        CallLater(interval, action);
        player!.AddEventListener(UnitProp.UNIT_DEAD, OnPlayerDeadHandler);
        ShowBeam();
        player!.Idel();
        SetPlayerActive(true);
    }

    /// <summary>Lets the hero vanish in a beam of light. Needs a hero.</summary>
    /// <param name="action">Called after so many seconds.</param>
    public void HidePlayer(float interval, Action? action)
    {
        CallLater(interval, action);
        player!.RemoveEventListener(UnitProp.UNIT_DEAD, OnPlayerDeadHandler);
        ShowBeam();
        SetPlayerActive(false);
    }

    public void SetPlayerActive(bool active)
    {
        if (m_playerWarp != null)
        {
            m_playerWarp.SetActive(active);
        }
    }

    /// <summary>Starts or stops the hero's tree.</summary>
    public void SetBehavior(bool active)
    {
        if (m_playerWarp == null)
        {
            return;
        }
        if (active)
        {
            m_playerWarp.BehaviorStart();
            HoldIfPaused(m_playerWarp.player);
        }
        else
        {
            m_playerWarp.BehaviorStop();
        }
    }

    public void ResetPlayer()
    {
        if (m_playerWarp != null)
        {
            m_playerWarp.SetReset();
        }
    }

    /// <summary>Gives the player control of the hero, or lets the hero act by himself.</summary>
    public void SetOperator(bool manual)
    {
        if (m_playerWarp != null)
        {
            m_playerWarp.SetOperator(manual);
        }
    }

    /// <param name="cell">A unit of the world.</param>
    public void SetPosition(Vector2Int cell) => SetPosition(new Vector3(cell.X, 0.5f, cell.Y));

    public void SetPosition(Vector3 position)
    {
        if (m_playerWarp != null)
        {
            m_playerWarp.SetPosition(position);
        }
    }

    public void SetDestination(Vector3 position)
    {
        if (m_playerWarp != null)
        {
            m_playerWarp.SetDestination(position);
        }
    }

    /// <summary>Chooses where the hero will stand when he comes home from this kind of fight. Works without a hero, too.</summary>
    /// <param name="mapType">One of <see cref="FightMapType"/>.</param>
    public void PreSetPos(int mapType)
    {
        GameConfig config = API.Config!;
        m_playerDefalutPos = (FightMapType)mapType switch
        {
            FightMapType.NormalScene => config.normalScenePos,
            FightMapType.LowEquipScene => config.lowEquipScenePos,
            FightMapType.HighEquipScene => config.highEquipScenePos,
            FightMapType.LowSkillItemScene => config.lowSkillScenePos,
            FightMapType.HighSkillItemScene => config.highSkillScenePos,
            FightMapType.ManualScene => config.manualScenePos,
            _ => config.defalutScenePos,
        };
    }

    /// <summary>Puts the hero where <see cref="PreSetPos"/> has said.</summary>
    public void SetDefaltPos() => SetPosition(m_playerDefalutPos ?? API.Config!.defalutScenePos);

    /// <summary>Brings the hero back to life, with the records of the server's answer.</summary>
    public void Resurrection(VarStore varStore)
    {
        Player? hero = player;
        if (hero == null)
        {
            return;
        }
        // His id stands before the records.
        varStore.GetString();
        hero.Resurrection();
        hero.skillGroup.Reset();
        hero.PropRefresh(varStore);
        Add(hero);
    }

    private static void CallLater(float seconds, Action? action)
    {
        if (action is not null)
        {
            OnceTime.Get().Once(seconds, action);
        }
    }

    private static void OnPlayerDeadHandler(VarStore varStore) => API.GameEvent.Send(GameEventId.PLAYER_DEAD_EVENT, null);

    private void ShowBeam()
    {
        EffectWarp? beam = API.Pool.Get<EffectWarp>(API.Asset.GetPath("BeamUpBlue"), isResident: true);
        if (beam != null)
        {
            beam.Transform.Position = m_playerWarp!.Transform.Position;
        }
    }
}
