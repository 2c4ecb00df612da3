using GameLogic.UI;

namespace GameLogic.Client;

/// <summary>What the screens know of the player: a service for each kind of data. They run from his login until he leaves.</summary>
public class DataService : LuaDataServiceManager
{
    private readonly LuaDataManager m_dataManager = new();

    // None before the first login. Afterwards they stay, empty when nobody is logged in.

    public BagDataService? bagData { get; set; }

    public ChatDataService? chatData { get; set; }

    public MailDataService? mailData { get; set; }

    public OfflineAwardDataService? offlineAward { get; set; }

    public BuffDataService? buffData { get; set; }

    public override void Init()
    {
        base.Init();
        if (!m_dataManager.Create())
        {
            LogUtils.Error("DataServiceManager Create Failed.");
        }
        Create<BagDataService>();
        Create<ChatDataService>();
        Create<MailDataService>();
        Create<OfflineAwardDataService>();
        Create<BuffDataService>();
    }

    /// <summary>Begins to listen for a player. Comes before anybody asks for his hero, whose answers would be missed otherwise.</summary>
    public void OpenEntryService()
    {
        m_dataManager.OpenEntryService();
        bagData = Run<BagDataService>();
        chatData = Run<ChatDataService>();
        mailData = Run<MailDataService>();
        offlineAward = Run<OfflineAwardDataService>();
        buffData = Run<BuffDataService>();
    }

    public void CloseEntryService()
    {
        m_dataManager.CloseEntryService();
        Halt<BagDataService>();
        Halt<ChatDataService>();
        Halt<MailDataService>();
        Halt<OfflineAwardDataService>();
        Halt<BuffDataService>();
    }

    public void LoginOpen() => m_dataManager.LoginOpen();

    public void LoginClose() => m_dataManager.LoginClose();

    /// <summary>Tells the scripts alone; see <see cref="ServiceBaseManager.ResetAllService"/>.</summary>
    public void Reset() => m_dataManager.Reset();

    private T? Run<T>() where T : BaseService
    {
        if (!StateRunning<T>())
        {
            Start<T>(null);
        }
        return Get<T>();
    }

    private void Halt<T>() where T : BaseService
    {
        if (StateRunning<T>())
        {
            Stop<T>();
        }
    }
}
