/*
 * Tests dropped items in a running fight: which of them the hero picks up, and how the lights that
 * mark them fly and return to their pool. Drop plays the server by sending its answer, from which
 * the drop manager makes the items; the manager is registered in the constructor, before any such
 * answer. Requests to pick up are gathered in _picked, in the order they are sent.
 */
using System.Numerics;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class LootTests : IDisposable
{
    private readonly CastGame _game = new();
    private readonly List<string> _picked = [];

    public LootTests()
    {
        DropItemManager.Ins.Register();
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PICK_DROP_ITEM_SUCCEED, store => _picked.Add($"{store.GetInt64()}"));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Lets items fall, each "id item type x".</summary>
    private void Drop(params string[] items)
    {
        // A store is read in the order it was written: two positions' worth of data per item
        // follow this head, whose last number says how many items come.
        VarStore answer = VarStore.CreateVarStore().AddVector3(new Vector3(0f, 0f, 5f)).AddBool(true).AddBool(true).AddInt(items.Length);
        foreach (string[] cells in items.Select(static item => item.Split(' ')))
        {
            answer.AddInt64(long.Parse(cells[0])).AddString(cells[1]).AddInt(int.Parse(cells[2])).AddVector3(new Vector3(0f, 0f, 5f)).AddVector3(new Vector3(float.Parse(cells[3]), 0f, 0f));
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, answer);
        // Gives the answer one step to be handled, so the items lie there when Drop returns.
        _game.Step();
    }

    [Fact]
    public void The_hero_picks_up_what_the_player_wants()
    {
        API.Setting.pickQuality = 2;
        string[] rows = [.. Resources.Load<TextAsset>("Config/Xml/Equipment")!.Text.Split('\n')];
        // Rows that are too short, such as an empty last line, give null here and are passed over
        // instead of throwing.
        string white = rows.First(static row => row.Split(',').ElementAtOrDefault(3) == "0").Split(',')[0];
        string unique = rows.First(static row => row.Split(',').ElementAtOrDefault(3) == "3").Split(',')[0];
        // With a pick quality of 2, item 1 has too low a quality and item 4 lies too far off, so
        // only 2 and 3 are picked up. Item 5 is in no table and leaves just a warning.
        Drop($"1 {white} 0 0.5", $"2 {unique} 0 0.5", "3 SItem_FireBall 2 0.5", "4 SItem_FireBall 2 4", "5 EBroken 0 0");
        Assert.Contains("Warning: DropItem::Load not found , itemId = EBroken", _game.Log.Take());
        // While this state is set nothing is picked up and no item is reported, though they still
        // lie there.
        DropItemManager.Ins.SetBagCountState(true);
        PanelGame.Listen();
        _game.Host.Run(0.5f);
        Assert.Empty(_picked);
        Assert.False(DropItemManager.Ins.CheckHasDropItem());
        DropItemManager.Ins.SetBagCountState(false);
        _game.Host.Run(0.2f);
        Assert.Equal(["2", "3"], _picked);
        Assert.Equal("PickUp", PanelGame.Effect);
        Assert.True(DropItemManager.Ins.GetNearestDropItem(new Vector3(1f, 0f, 0f), out DropItem? nearest, out float distance));
        // The distance is squared: from x = 1 to x = 4 it is 3, hence 9. Item 1 lies nearer but is
        // unwanted, so it does not count.
        Assert.Equal((4L, 9f), (nearest.uniqueId, distance));
        DropItemManager.Ins.Clear();
        Assert.Equal((false, 0, 0), (DropItemManager.Ins.CheckHasDropItem(), ObjectPoolEx<DropItem>.CountActive, CastGame.Effects));
    }

    [Fact]
    public void Lights_fly_one_after_the_other_and_come_back_with_the_hero()
    {
        Drop("1 SItem_FireBall 2 3", "2 SItem_FireBall 2 4");
        // Keeps the effects themselves, so that they can still be watched once they are back in
        // the pool.
        EffectWarp[] lights = [.. SceneObject.FindComponents<EffectWarp>().Where(static effect => !effect.inPool)];
        _game.Host.Run(0.05f);
        // After 0.05 seconds one light has its full size and the other has not begun.
        Assert.Equal([1f, 0f], lights.Select(static light => light.Transform.LocalScale.X).OrderDescending());
        // He is gone before they have landed.
        _game.Hero.Transform.Position = new Vector3(50f, 0f, 0f);
        _game.Host.Run(0.3f);
        Assert.Equal(0, CastGame.Effects);
        Vector3[] idle = [.. lights.Select(static light => light.Transform.Position)];
        _game.Host.Run(1f);
        // Lights in the pool must not fly on, so their positions stay the same for a whole second.
        Assert.Equal(idle, lights.Select(static light => light.Transform.Position));
        _game.Hero.Transform.Position = new Vector3(20f, 0f, 0f);
        _game.Host.Run(0.3f);
        Assert.Equal([3f, 4f], lights.Select(static light => light.Transform.Position.X).Order());
        // The second light was still at size 0 when it was put away; it must come back at full
        // size.
        Assert.All(lights, static light => Assert.Equal(1f, light.Transform.LocalScale.X));
    }
}
