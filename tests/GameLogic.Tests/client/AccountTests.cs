using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class AccountTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void The_account_is_remembered_and_its_password_is_secret()
    {
        using (HeadlessHost host = new(home: _home))
        {
            Assert.Equal((false, "", ""), (GameDefine.IsGuest(), GameDefine.GetAccount(), GameDefine.GetPassword()));
            Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: true);
            GameDefine.SetGuest(1);
            GameDefine.SetAccount("hero");
            GameDefine.SetPassword("hunter2");
            LogUtils.Clear();
        }
        using (HeadlessHost host = new(home: _home))
        {
            Assert.Equal((true, "hero", "hunter2"), (GameDefine.IsGuest(), GameDefine.GetAccount(), GameDefine.GetPassword()));
            GameDefine.SetGuest(2);
            Assert.False(GameDefine.IsGuest());
        }
        AssertSecret("hunter2");
    }

    [Fact]
    public void A_password_in_the_open_is_moved_to_safety_once()
    {
        using (HeadlessHost host = new(home: _home))
        {
            Preferences.SetString("PASSWORD_KEY", "old secret");
            Assert.Equal("old secret", GameDefine.GetPassword());
            Assert.False(Preferences.Has("PASSWORD_KEY"));
            Assert.Equal("old secret", GameDefine.GetPassword());
        }
        AssertSecret("old secret");
    }

    private void AssertSecret(string secret) =>
        Assert.All(Directory.GetFiles(_home, "*", SearchOption.AllDirectories), file => Assert.DoesNotContain(secret, File.ReadAllText(file)));
}
