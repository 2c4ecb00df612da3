namespace GameLogic.Client;

/// <summary>Ids that nothing else has while the program runs. Ids of different kinds never share a number either.</summary>
public static class GuidUtils
{
    public const string PLAYER = "Player_";
    public const string MONSTER = "Monster_";
    public const string PARTNER = "Partner_";
    public const string SKILL = "Skill_";
    public const string NPC = "Npc_";

    private static int s_guid_count = 1000;

    public static int GetID() => s_guid_count++;

    public static string CreatePlayerID() => Create(PLAYER);

    public static string CreatePartnerID() => Create(PARTNER);

    public static string CreateMonsterID() => Create(MONSTER);

    public static string CreateSkillID() => Create(SKILL);

    public static string CreateNpcID() => Create(NPC);

    private static string Create(string kind) => $"{kind}{GetID():X8}";
}
