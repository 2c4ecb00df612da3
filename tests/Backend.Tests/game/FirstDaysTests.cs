using GameLogic.Client.Messages;
using Xunit;

namespace Velmora.Backend.Tests;

public sealed class FirstDaysTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_hero_begins_with_nothing_but_a_letter()
    {
        Visitor hero = _town.Enter();
        Assert.Equal((0L, (1, 0, 1001), 0, 0), (hero.Gold, hero.Progress, hero.Guides, hero.Bag.Count));
        Assert.Equal(1772352000000, hero.Ask<R2C_Ping>(new C2R_Ping()).ServerTime);
        Assert.Single(hero.Ask<G2C_MailList>(new C2G_MailList()).Mails);
    }
}
