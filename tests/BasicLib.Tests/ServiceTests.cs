using Xunit;

namespace Velmora.BasicLib.Tests;

public class ServiceTests
{
    public class Plain : BaseService;

    public class Other : BaseService;

    public class Faulty : BaseService
    {
        public override bool Start(VarStore varStore) => base.Start(varStore) && varStore.GetString() == "well";

        public override bool Destroy() => throw new InvalidOperationException("no");
    }

    private sealed class Services : ServiceBaseManager;

    private static readonly string s_plain = typeof(Plain).FullName!;

    // Each letter is a step: Create, Start, sTop, Reset, Destroy; upper-case steps are accepted.
    [Theory]
    [InlineData("C", 1, null)]
    [InlineData("CS", 2, null)]
    [InlineData("CST", 1, null)]
    [InlineData("CSR", 2, null)]
    [InlineData("CSTD", 0, null)]
    [InlineData("Cc", 1, " is already created , don't create again.")]
    [InlineData("CSc", 2, " is already created , don't create again.")]
    [InlineData("s", 0, " you must create service before start it!")]
    [InlineData("CSs", 2, " is already runing , don't start again.")]
    [InlineData("t", 0, " is destroied, can't stop.")]
    [InlineData("Ct", 1, " is already stoped , don't stop again.")]
    [InlineData("d", 0, " is already destroy , don't destroy again.")]
    [InlineData("CSd", 2, " you must stop service before stop it !")]
    [InlineData("Cr", 1, " you must start service before reset it !")]
    public void A_service_takes_its_steps_in_order(string steps, int status, string? refusal)
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Plain service = new();
        foreach (char step in steps)
        {
            Assert.Equal(char.IsUpper(step), char.ToUpperInvariant(step) switch
            {
                'C' => service.Create(),
                'S' => service.Start(null!),
                'T' => service.Stop(),
                'R' => service.Reset(),
                _ => service.Destroy(),
            });
        }
        Assert.Equal(status, service.status);
        string last = log.Take()[^1];
        Assert.Equal(refusal is not null, last == $"Warning: {s_plain}{refusal}");
    }

    [Fact]
    public void A_service_is_opened_and_closed_by_its_class_or_name()
    {
        using HeadlessHost host = new();
        Services services = new();
        services.Open<Plain>(null);
        Assert.True(services.TryGetRunning(out Plain? first));
        services.Open<Plain>(null);
        Assert.Same(first, services.Get<Plain>());
        services.Turn(s_plain, null);
        Assert.Equal((0, false, false), (first!.status, services.StateDestroied<Plain>(), services.TryGetRunning<Plain>(out _)));
        services.Turn(s_plain, null);
        Assert.True(services.StateRunning(s_plain));
        Assert.NotSame(first, services.Get<Plain>());

        // A start that fails half-way leaves the service stopped.
        services.Open<Faulty>(VarStore.CreateVarStore().AddString("badly"));
        Assert.True(services.StateStoped<Faulty>());
        services.Open<Faulty>(VarStore.CreateVarStore().AddString("well"));
        Assert.True(services.StateRunning<Faulty>());
    }

    [Fact]
    public void What_fails_is_told_with_the_services_name()
    {
        using HeadlessHost host = new();
        Services services = new();
        LibraryLog log = new();
        services.Close<Plain>();
        Assert.Empty(log.Take());
        Assert.False(services.Create("No.Such"));
        Assert.False(services.Start("No.Such", null));
        Assert.False(services.Create(typeof(string).FullName!));
        string[] lines = log.Take();
        Assert.StartsWith("Error: No.Such Create Failed . Exception = ", lines[0]);
        Assert.Equal("Warning: No.Such you must create service before Start it.", lines[1]);
        Assert.StartsWith("Error: System.String Create Failed . Exception = ", lines[2]);

        services.Create<Faulty>();
        Assert.False(services.Start<Faulty>(null));
        Assert.StartsWith($"Error: {typeof(Faulty).FullName} Start Failed . Exception = System.NullReferenceException", log.Take()[^1]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_the_game_forgets_a_service_that_will_not_go(bool isEditor)
    {
        using HeadlessHost host = new();
        Define.Init(isEditor, Define.Platform.ANDROID, isLogEnable: false);
        Services services = new();
        services.Open<Plain>(null);
        Assert.Equal(!isEditor, services.Destroy<Plain>());
        Assert.Equal(isEditor, services.StateRunning<Plain>());
    }

    [Fact]
    public void All_services_are_stopped_and_destroyed_together()
    {
        using HeadlessHost host = new();
        Services services = new();
        services.Open<Plain>(null);
        services.Create<Other>();
        Assert.True(services.DestroyAllService());
        Assert.Equal((true, null), (services.StateRunning<Plain>(), services.Get<Other>()));
        Assert.True(services.ResetAllService());
        Assert.True(services.StopAllService());
        services.Create<Faulty>();
        Assert.False(services.DestroyAllService());
        Assert.Equal((null, true), (services.Get<Plain>(), services.StateStoped<Faulty>()));
    }
}
