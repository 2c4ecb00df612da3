namespace GameLogic.Combat;

/// <summary>What a slot holds. The server inside the game counts the cooldown; the client is told when it begins and ends.</summary>
public class UsedSkill
{
    private const float IDLE = -1f;

    private readonly SkillProp m_skillProp = new();
    private readonly MainSkillItem m_mainSkillItem = new();
    private float m_runningTime = IDLE;
    private float m_runningSince;

    /// <summary>The slot's number, from 0.</summary>
    public int index { get; set; }

    /// <summary>A row of Skill; empty for an empty slot.</summary>
    public string skillId { get; set; } = "";

    /// <summary>Seconds between two automatic casts. The player may want more than the skill needs.</summary>
    public float actualCoolTime { get; set; }

    /// <summary>Seconds that the skill needs between two casts.</summary>
    public float configCoolTime { get; set; }

    public float startTime { get; set; }

    /// <summary>The seconds that were left of the cooldown when the server last sent them; -1 without one.</summary>
    public float runningTime
    {
        get => m_runningTime;
        set => (m_runningTime, m_runningSince) = (value, (float)Time.Real);
    }

    /// <summary>The seconds that are still left of the cooldown.</summary>
    public float restTime => MathF.Max(0f, m_runningTime - ((float)Time.Real - m_runningSince));

    /// <summary>Whether the player may cast the skill by hand: its own cooldown is over, though his longer interval may not be.</summary>
    public bool manual { get; set; }

    /// <summary>The skill's row; none before a skill was in the slot.</summary>
    public SkillInfo? skillInfo { get; set; }

    /// <summary>Whether a cooldown is under way.</summary>
    public bool active => runningTime > IDLE;

    /// <summary>The id of the item; 0 without one.</summary>
    public long mainSkillUId => m_mainSkillItem.uniqueId;

    public SkillProp skillProp => m_skillProp;

    public MainSkillItem mainSkillItem => m_mainSkillItem;

    /// <summary>Takes over the slot from the store's cursor on. Without an item in the store the old one stays.</summary>
    public void ReadStore(VarStore store)
    {
        index = store.GetInt();
        skillId = store.GetString();
        actualCoolTime = store.GetFloat();
        startTime = store.GetFloat();
        runningTime = store.GetFloat();
        manual = store.GetBool();
        configCoolTime = store.GetFloat();
        m_skillProp.ReadStore(store.GetStore()!);
        if (store.GetBool())
        {
            m_mainSkillItem.ReadStore(store);
        }
        if (skillId.Length > 0)
        {
            skillInfo = API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(skillId);
        }
    }

    public void StartCountdown() => (runningTime, manual) = (actualCoolTime, false);

    public void StopCountdown() => (runningTime, manual) = (IDLE, true);

    public void Manual() => manual = true;

    public void Reset() => StopCountdown();

    /// <summary>Takes another interval, which holds for the present cooldown as well.</summary>
    public void UpdateCoolTime(float cooltime)
    {
        if (active)
        {
            runningTime = MathF.Max(0f, restTime + cooltime - actualCoolTime);
        }
        actualCoolTime = cooltime;
    }
}
