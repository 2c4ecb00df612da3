using System.Xml.Linq;

namespace Launch;

/// <summary>The game servers that a document lists.</summary>
public class ServerManager
{
    public List<ServerInfo> serverInfos { get; } = [];

    /// <summary>A copy of the list, as it was after the last reading.</summary>
    public List<object> serverList { get; private set; } = [];

    /// <summary>Adds the servers of a document; false when it lists none or ends in a fault.</summary>
    public bool ReadLocalServerList(string content)
    {
        try
        {
            List<XElement> servers = [.. ConfigDocument.Read(content, "Servers")?.Elements("Server") ?? []];
            serverInfos.AddRange(servers.Select(Read));
            return servers.Count > 0;
        }
        catch (Exception fault)
        {
            LogUtils.Error("ServerManager::ReadLocalServerList exception = ", fault.ToString());
            return false;
        }
        finally
        {
            serverList = [.. serverInfos];
        }
    }

    public ServerInfo? GetServerInfo(string serverId) => serverInfos.Find(server => server.ID == serverId);

    private static ServerInfo Read(XElement server) => new()
    {
        No = Number(server, "No"),
        ID = server.Attribute("ID")?.Value,
        Name = server.Attribute("Name")?.Value,
        Recommend = (ServerStyle)Number(server, "Recommended"),
        NewService = (ServerStyle)Number(server, "New"),
        State = (ServerState)Number(server, "State"),
        IP = server.Attribute("IP")?.Value,
        Port = Number(server, "Port"),
        Index = Number(server, "Index"),
    };

    private static int Number(XElement server, string attribute) => StringUtils.IntParse(server.Attribute(attribute)?.Value, 0);
}
