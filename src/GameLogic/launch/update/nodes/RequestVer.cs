using System.Collections;
using System.Text;
using System.Xml.Linq;

namespace Velmora.BasicLib.Download;

/// <summary>Asks the server which versions there are. Without an answer that can be trusted there is nothing new.</summary>
public class RequestVer(DownNodeManager nodeManager) : LauncherNodeBase(nodeManager)
{
    /// <summary>The newest version; 0.0 when none is known.</summary>
    public Version svr { get; private set; } = new();

    /// <summary>All entries, in the list's order.</summary>
    public List<VersionBaseData> entries { get; private set; } = [];

    public override void Begin() => CoroutineMgr.Ins.StartRoutine(Executing());

    private IEnumerator Executing()
    {
        string url = $"{DownLoadConfig.AmsUrl}/{DownLoadConfig.VERSIONNAME}";
        LogUtils.Log("====请求服务器版本信息==strConfigAddress==", url);
        using WebRequest list = WebRequest.Get(url), signature = WebRequest.Get(url + PublisherKey.ENDING);
        yield return list;
        yield return signature;
        if (list.Status == 404)
        {
            LogUtils.Log("RequestVer::Config The server has no versions: ", url);
        }
        else if (list.Error + signature.Error is { Length: > 0 } error)
        {
            LogUtils.Warning("RequestVer::Config Error: ", url, " ", error);
        }
        else
        {
            PublisherKey key = PublisherKey.Load();
            System.Threading.Tasks.Task reading = Background.Run(() => Read(list.Bytes, signature.Bytes, key));
            while (!reading.IsCompleted)
            {
                yield return null;
            }
        }
        LogUtils.Log("请求服务器版本信息 svr=", svr.ToString(), "  PackageType=", DownNodeManager.GetPackageType.ToString());
        Comp();
    }

    private void Read(byte[] list, byte[] signature, PublisherKey key)
    {
        try
        {
            key.Check(list, signature);
            XElement root = ConfigDocument.Read(Encoding.UTF8.GetString(list), "Version") ?? throw new InvalidDataException("There is no <Version>.");
            entries = [.. root.Elements("item").Select(VersionBaseData.Read)];
            svr = Version.Parse(root.Need("version"));
        }
        catch (Exception fault)
        {
            LogUtils.Error("RequestVer::GetAllVersionData --> ", fault.Message);
        }
    }
}
