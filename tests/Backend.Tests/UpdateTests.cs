using Xunit;
using static Velmora.Backend.Tests.Start;

namespace Velmora.Backend.Tests;

public sealed class UpdateTests : IDisposable
{
    private readonly Publisher _publisher = new();
    private readonly string _home = Directory.CreateTempSubdirectory("velmora-home-").FullName;

    public void Dispose()
    {
        _publisher.Dispose();
        Directory.Delete(_home, recursive: true);
    }

    [Fact]
    public void Versions_reach_an_installation_and_only_what_changed_is_fetched()
    {
        using (Start start = Play())
        {
            Assert.Equal(Happening.Ready, start.Next());
            Assert.Empty(_publisher.Fetched);
        }

        Assert.Equal("1.0.1", _publisher.Publish());
        AssertUpdates();
        Assert.Null(_publisher.Publish());

        _publisher.Fetched.Clear();
        _publisher.Write("tables/Item.csv", "id\n2\n");
        _publisher.Write("scripts/Global/Global.lua", "x = 2\n");
        _publisher.Record("Wind", 3);
        Assert.Equal("1.0.2", _publisher.Publish());
        AssertUpdates();
        Assert.Equal(["1.0.2/1.pack", "1.0.2/resources/sounds/wind.velpack"], _publisher.Fetched.Order());
    }

    private Start Play() => new(_publisher, _home);

    private void AssertUpdates()
    {
        using Start start = Play();
        Assert.Equal(Happening.Ready, start.Next());
        _publisher.AssertInstalled(_home);
    }
}
