using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace GameLogic.Server;

// Outlines, so that units and skills can be built already. Whoever builds one of these classes takes it out of here.

public class ServerItemInfo
{
    public long uniqueId { get; set; }
    public string itemId { get; set; } = "";
    public ItemType itemType { get; set; }
    public LocatType locatType { get; set; }

    public virtual VarStore ToStore() => throw new NotImplementedException();
}

public abstract class ServerSkillItemBase : ServerItemInfo
{
}

public class ServerMainSkillItem : ServerSkillItemBase
{
    public const int ASSIST_MAX = 4;
    public static readonly int MAIN_SKILL_ADD_ASSIST_SKILL = StringHash.Of("main_skill_add_assist_skill");
    public static readonly int MAIN_SKILL_REMOVE_ASSIST_SKILL = StringHash.Of("main_skill_remove_assist_skill");

    public SkillInfo? skillInfo { get; set; }

    public bool TryGetAssistSkill(int slot, [NotNullWhen(true)] out ServerAssistSkillItem? assist) => throw new NotImplementedException();

    public bool CompareTag(string tag) => throw new NotImplementedException();

    public bool AddAssist(ServerAssistSkillItem assist, int slot, out ServerAssistSkillItem? previous) => throw new NotImplementedException();

    public bool RemoveAssist(long uniqueId) => throw new NotImplementedException();

    public void AddEventListener(int type, OnBubbleEventHandler function) => throw new NotImplementedException();

    public void RemoveEventListener(int type, OnBubbleEventHandler function) => throw new NotImplementedException();
}

public class ServerAssistSkillItem : ServerSkillItemBase
{
    public AssistSkillInfo? assistskillInfo { get; set; }
    public ServerSkillAssistRandomBuff dynamicBuffInfo { get; set; } = null!;
    public long mainSkillUid { get; set; }
    public int index { get; set; }
}

public class ServerEquip : ServerItemInfo
{
    public EquipmentInfo? equipmentInfo { get; set; }
    public EquipType equipType { get; set; }
    public ServerEquipBuff? attrPackBuff { get; set; }
    public ServerBaseBuff? equipBuff { get; set; }

    public void LoadBuff(string triggerUid) => throw new NotImplementedException();

    public void UnLoadBuff() => throw new NotImplementedException();
}

public class ServerBuffInfoBase
{
    public virtual long uniqueId { get; set; }
    public virtual float extraEffectRatio { get; set; }
    public virtual string extraEffect { get; set; } = "";
    public virtual int needMPKey { get; set; }
    public virtual float needMPVaule { get; set; }
    public virtual int castTimeKey { get; set; }
    public virtual int castTimeVaule { get; set; }
    public virtual int elementTypeKey { get; set; }
    public virtual float[] elementTypeValue { get; set; } = [];
    public virtual float elementTypeRatio { get; set; }
    public virtual int coolDownKey { get; set; }
    public virtual float coolDownVaule { get; set; }
}

public class ServerSkillAssistRandomBuff : ServerBuffInfoBase
{
}

public class ServerSkillEquipBuff : ServerBuffInfoBase
{
    public ServerSkillEquipBuff(SkillBuffInfo info) => throw new NotImplementedException();
}

public class ServerDynamicPropSkillBuff(ServerProp serverProp) : ServerBuffInfoBase
{
    public override int coolDownKey { get => 3; set { } }
    public override float coolDownVaule { get => serverProp.cdRedPct / -100f; set { } }
}

public class ServerBagManager : Singler<ServerBagManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    public ServerItemInfo? GetItemInfo(long uniqueId, ItemType itemType) => throw new NotImplementedException();
}

public class ServerLocatManager : Singler<ServerLocatManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    public void Set(ServerItemInfo? item, LocatType locatType) => throw new NotImplementedException();
}

public class ServerItemManager : Singler<ServerItemManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    public ServerSkillItemBase? CreateHiddenSkillItem(string skillItemId) => throw new NotImplementedException();
}

public class ServerEquipManager : Singler<ServerEquipManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    public void ResetPlayer(ServerPlayerProp player, ServerSkillLogic skillLogic) => throw new NotImplementedException();
}

public class ServerDropItemManager : Singler<ServerDropItemManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    public System.Threading.Tasks.Task Drop(string enemyId, int gateLevel, Vector3 position) => throw new NotImplementedException();
}

public partial class ServerManager
{
    public void SendSystemError(int code) => throw new NotImplementedException();

    public void RefreshBagDataToClient() => throw new NotImplementedException();
}
