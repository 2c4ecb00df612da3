using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Text;
using Launch;
using Launch.Lua;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class PlatformTests
{
    [Fact]
    public void This_desktop_answers_for_itself()
    {
        using HeadlessHost host = Begin(Define.Platform.ANDROID);
        UniInternalServiceManager device = SdkHelper.Ins.Internal;
        Assert.Equal((App.Version, App.Identifier, Device.Id, 1, true), (device.GetVersionName(), device.GetPackageName(), device.GetDeviceId(), device.GetNetworkType(), device.IsNetworkReachability()));
        Assert.InRange(device.GetRestSDCardSpace(), 1, device.GetTotalSDCardSpace());
        Assert.Equal(("", "android_tovu", false), (SdkHelper.Ins.Marker.GetPlatformAddressName(), SdkHelper.Ins.Marker.GetChannelName(), SdkHelper.Ins.isChannelSDK));
    }

    [Theory]
    [InlineData(Define.Platform.WINDOWS, "0.0", 1, int.MaxValue, "2", "0")]
    [InlineData(Define.Platform.IOS, "", 0, 0, null, null)]
    public void Without_this_platform_there_are_fixed_answers(Define.Platform platform, string version, int network, int space, string? logout, string? bind)
    {
        using HeadlessHost host = Begin(platform);
        UniInternalServiceManager device = SdkHelper.Ins.Internal;
        Assert.Equal((version, network, space), (device.GetVersionName(), device.GetNetworkType(), device.GetRestSDCardSpace()));
        List<string> answers = [];
        SdkHelper.Ins.Channel.DoLogout(0, (status, _) => answers.Add(status));
        SdkHelper.Ins.Channel.BindAccount(1, (status, _) => answers.Add(status));
        Assert.Equal(logout is null ? [] : [logout, bind!], answers);
    }

    [Fact]
    public void This_desktop_has_an_operation_for_everything_that_the_game_may_ask()
    {
        using HeadlessHost host = Begin(Define.Platform.ANDROID);
        LibraryLog log = new();
        foreach (IManager manager in (IManager[])[SdkHelper.Ins.Marker, SdkHelper.Ins.Channel, SdkHelper.Ins.Internal, SdkHelper.Ins.Umeng])
        {
            foreach (MethodInfo method in manager.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
            {
                if (method.Name is not (nameof(IManager.SetService) or nameof(UniInternalServiceManager.MoveFileTo)))
                {
                    method.Invoke(manager, [.. method.GetParameters().Select(static parameter => parameter.ParameterType == typeof(string) ? "" : Nothing(parameter.ParameterType))]);
                }
            }
        }
        Assert.DoesNotContain(log.Take(), static line => line.StartsWith("Error"));

        static object? Nothing(Type type) => type.IsValueType ? Activator.CreateInstance(type) : null;
    }

    [Fact]
    public void Files_are_moved_within_the_games_own_folder_only()
    {
        using HeadlessHost host = Begin(Define.Platform.ANDROID);
        LibraryLog log = new();
        UniInternalServiceManager device = SdkHelper.Ins.Internal;
        string home = Folders.Persistent;
        SafeFile.Write($"{home}/shots/a.png", "a"u8);
        device.MoveFileTo("shots/a.png", "album", "b.png");
        device.MoveFileTo("album", "b.png", "album/old", "c.png");
        device.MoveFileTo($"{home}/album/old/c.png", $"{home}/album", "d.png");
        Assert.Equal("a", File.ReadAllText($"{home}/album/d.png"));
        Assert.DoesNotContain(log.Take(), static line => line.StartsWith("Error"));

        foreach (string outside in (string[])["..", $"{home}-other", "album/../.."])
        {
            device.MoveFileTo("album/d.png", outside, "e.png");
            Assert.True(File.Exists($"{home}/album/d.png"));
            Assert.Contains(log.Take(), static line => line.StartsWith("Error"));
        }
    }

    [Fact]
    public void An_operation_that_nobody_has_gives_nothing()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Assert.Equal(0, AndroidJavaBridge.CallStaticResult<int>("fly", null));
        Assert.Null(AndroidJavaBridge.CallStaticResult<string>("fly", Register.Marker.ANDROID_COMMON_MARKER));
        Assert.Equal(0, AndroidJavaBridge.CallStaticResult<int>(Register.Internal.GET_VERSION_NAME, Register.Internal.ANDROID_INTERNAL));
        Assert.Equal(3, log.Take().Count(static line => line.StartsWith("Error: AndroidJavaBridge ")));
    }

    [Fact]
    public void Messages_come_in_the_next_frame_to_the_first_service_that_knows_them()
    {
        using HeadlessHost host = Begin(Define.Platform.ANDROID);
        LibraryLog log = new();
        string? version = null;
        SdkHelper.Ins.Internal.CheckNewVersion("", data => version = data);
        Assert.Null(version);
        host.Step();
        Assert.Equal(App.Version, version);
        Assert.Equal([$"Warning: OnMessage:{App.Version}", $"Warning: no exist:onNewVersion{App.Version}", $"Warning: no exist:onNewVersion{App.Version}"], log.Take()[^3..]);
    }

    [Theory]
    [InlineData("""{"method":"","data":""}""", "Warning: OnMessage:")]
    [InlineData("""{"method":"onWhim","data":"x"}""", "Warning: 服务模块接受消息失败onWhimx")]
    [InlineData("""{"method":"onOrientation","data":"2"}""", "Warning: SendMessageSystem.NullReferenceException")]
    [InlineData("""{"method":"onLogin","data":"secret"}""", "Warning: SendMessageSystem.NullReferenceException")]
    [InlineData("""{"method":"onLogin"}""", "Error: OnMessage: this is no message of the platform.")]
    [InlineData("secret", "Error: OnMessage: this is no message of the platform.")]
    public void Strange_messages_are_told_and_dropped(string message, string last)
    {
        using HeadlessHost host = Begin(Define.Platform.ANDROID);
        LibraryLog log = new();
        SceneObject.Find(UniChannel.Const.MessageName)!.GetComponent<MessageReciever>()!.OnMessage(message);
        string[] lines = log.Take();
        Assert.StartsWith(last, lines[^1]);
        Assert.DoesNotContain(lines, static line => line.Contains("secret"));
    }

    [Theory]
    [InlineData("0,done", "2 done", 1)]
    [InlineData("3,no", "1 no", 5)]
    [InlineData("", null, 5)]
    public void A_bound_account_is_another_kind_of_account(string reply, string? told, int type)
    {
        using HeadlessHost host = Begin(Define.Platform.ANDROID);
        SdkHelper.Ins.Channel.SetUserType(5);
        string? answer = null;
        SdkHelper.Ins.Channel.BindAccount(1, (status, message) => answer = $"{status} {message}");
        SDKServiceManager.Instance.SendMessage(Register.CallBack.ON_BIND_ACCOUNT, reply);
        Assert.Equal((told, type), (answer, SdkHelper.Ins.Channel.LoginAccountType()));
    }

    [Theory]
    [InlineData("""{"status":0,"accountId":"a","token":"t0ken","userType":3,"msg":"hi","list":[{"serverId":"s","port":4}]}""", "True a t0ken hi s:4", 3)]
    [InlineData("""{"status":1,"msg":"no"}""", "False   no ", 1)]
    [InlineData("nonsense", null, 1)]
    public void The_channels_login_goes_on_to_the_login_server(string answer, string? told, int type)
    {
        using HeadlessHost host = Begin(Define.Platform.ANDROID);
        LibraryLog log = new();
        using HttpListener server = new();
        string address = $"http://127.0.0.1:{FreePort()}/login/";
        server.Prefixes.Add(address);
        server.Start();
        string? heard = null;
        _ = Task.Run(async () =>
        {
            HttpListenerContext context = await server.GetContextAsync();
            heard = await new StreamReader(context.Request.InputStream).ReadToEndAsync();
            context.Response.Close(Encoding.UTF8.GetBytes(answer), willBlock: true);
        }, TestContext.Current.CancellationToken);
        string? result = null;
        SdkHelper.Ins.Channel.DoLogin("7", address, (list, id, token, isGood, message) =>
            result = $"{isGood} {id} {token} {message} {string.Concat(list?.Select(static at => $"{at.serverId}:{at.port}") ?? [])}");
        host.Run(0.2f);
        Assert.Contains(Device.Id, heard);
        Assert.Equal((told, type), (result, SdkHelper.Ins.Channel.LoginAccountType()));
        Assert.DoesNotContain(log.Take(), static line => line.Contains("t0ken") || line.Contains(Device.Id));
    }

    [Fact]
    public void Analytics_and_errors_stay_on_this_computer_and_name_nobody()
    {
        using HeadlessHost host = Begin(Define.Platform.ANDROID);
        UmengServiceManager umeng = SdkHelper.Ins.Umeng;
        umeng.Collect(UmengColloct.GAME_LAUNCH);
        umeng.CollectExitScene("MainScene", 299.9f);
        umeng.CollectExitScene("FightScene", 90000f);
        umeng.CollectSkillGroup("1", "", "3", "", "");
        umeng.SetEquipGroupValue(5, "77");
        umeng.CollectEquipGroup();
        umeng.CollectAccount("guest", Device.Id);
        InitBugly.Ins.InitBuglySDK();
        InitBugly.Ins.OutputGameData("Scene", "Town");
        LogUtils.Error("Cannot write ", Folders.Persistent, "/x for ", Device.Id);

        Assert.Equal(
            [
                """GameLaunch ["Empty"] ["Empty"]""",
                """GameExitScene ["SceneType","StayTime"] ["MainScene","60s"]""",
                """GameExitScene ["SceneType","StayTime"] ["FightScene","24h"]""",
                """GameSkillGroup ["Skill_0","Skill_1","Skill_2","Skill_3","Skill_4"] ["1","Empty","3","Empty","Empty"]""",
                """GameEquipGroup ["Weapon","Helmet","Gloves","Clothes","Shoes","Necklace"] ["Empty","Empty","Empty","Empty","Empty","77"]""",
                "Account guest",
            ],
            File.ReadLines($"{Folders.Persistent}/reports/analytics.log").Select(static line => line[21..]));
        string errors = File.ReadAllText($"{Folders.Persistent}/reports/errors.log");
        Assert.Contains("Cannot write <game>/x for <device>\n  Scene: Town", errors.ReplaceLineEndings("\n"));
    }

    private static int FreePort()
    {
        using TcpListener any = new(IPAddress.Loopback, 0);
        any.Start();
        return ((IPEndPoint)any.LocalEndpoint).Port;
    }

    private static HeadlessHost Begin(Define.Platform platform)
    {
        HeadlessHost host = new();
        Define.Init(isEditor: false, platform, isLogEnable: false);
        SdkHelper.Ins.Load();
        return host;
    }
}
