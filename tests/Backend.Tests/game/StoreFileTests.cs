using GameLogic.Client.Messages;
using Microsoft.Data.Sqlite;
using Xunit;

namespace Velmora.Backend.Tests;

public sealed class StoreFileTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_damaged_file_is_put_aside()
    {
        _town.Enter();
        _town.Close();
        byte[] damaged = File.ReadAllBytes(_town.File);
        damaged.AsSpan(0, 5000).Fill(7);
        File.WriteAllBytes(_town.File, damaged);
        _town.Restart();
        Assert.Contains("heroes.db.damaged-1", Assert.Single(_town.Errors));
        Assert.Equal(damaged, File.ReadAllBytes(_town.File + ".damaged-1"));
        Assert.Equal(1, _town.Enter().Progress.Level);
    }

    [Fact]
    public void A_file_of_a_newer_program_stays_as_it_is_and_the_server_closed()
    {
        _town.Close();
        using (SqliteConnection file = new($"Data Source={_town.File};Pooling=False"))
        {
            file.Open();
            SqliteCommand command = file.CreateCommand();
            command.CommandText = "PRAGMA user_version = 99";
            command.ExecuteNonQuery();
        }
        byte[] newer = File.ReadAllBytes(_town.File);
        _town.Restart();
        Assert.Contains("newer", Assert.Single(_town.Errors));
        Assert.Equal(GameServer.Closed, _town.Server.Address);
        Assert.Equal(newer, File.ReadAllBytes(_town.File));
    }

    [Fact]
    public void A_file_that_another_server_uses_stays_with_it()
    {
        Visitor hero = _town.Enter();
        using GameServer second = new(Path.GetDirectoryName(_town.File)!);
        Assert.Contains("another process", Assert.Single(_town.Errors));
        Assert.Equal(GameServer.Closed, second.Address);
        hero.Fight();
    }

    // What the game has sent when the player quits is still carried out.
    [Fact]
    public void The_end_of_the_server_loses_nothing_that_was_sent()
    {
        Visitor hero = _town.Enter();
        for (int i = 0; i < 500; i++)
        {
            hero.Send(new C2G_KillMonster { MonsterId = "Beetle_1", GateLevel = 1001 });
        }
        _town.Restart();
        Assert.Equal(500 * 3, _town.Enter().Gold);
    }
}
