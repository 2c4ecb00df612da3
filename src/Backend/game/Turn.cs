using GameLogic.Client;
using GameLogic.Client.Messages;
using GameLogic.Screens;
using Google.Protobuf;

namespace Velmora.Backend;

/// <summary>
/// A message, or something else that happens to a hero, while it is being carried out. Of all that is done here nothing holds,
/// and nothing is sent, before everything has been committed.
/// </summary>
/// <param name="player">Whose message it is; null when the server itself acts.</param>
internal sealed class Turn(World world, Player? player, long heroId)
{
    private readonly List<(Player To, byte[] Frame)> _frames = [];
    private readonly List<Action> _afterwards = [];
    private readonly List<Item> _added = [];
    private readonly List<Item> _removed = [];
    private Hero? _hero;
    private Hero? _before;

    public Store Store => world.Store;

    public Rules Rules => world.Rules;

    public GameContent Content => world.Content;

    public Hero Beginner => world.Beginner;

    /// <summary>In ms since 1970.</summary>
    public long Now { get; } = world.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    public Player Player => player!;

    /// <summary>Whoever acts. Changes are kept, and told to him, by themselves.</summary>
    public Hero Hero
    {
        get
        {
            if (_hero is null)
            {
                _hero = Store.FindHero(heroId) ?? throw new SessionException(ErrorCode.ERR_RpcFail);
                _before = _hero with { };
            }
            return _hero;
        }
    }

    /// <summary>How many more items he can own.</summary>
    public int Room => Rules.Room - Store.CountItems(heroId);

    public Item? Make(string item) => Rules.Make(item, Store.NextId());

    /// <summary>Makes all of these; fails when the tables lack one.</summary>
    public List<Item> Make(IEnumerable<string> items) => [.. items.Select(item => Make(item) ?? throw new SessionException(ErrorCode.ERR_Gone))];

    /// <summary>Puts items into the hero's bag, all or none.</summary>
    public void Give(IReadOnlyCollection<Item> items)
    {
        if (items.Count > Room)
        {
            throw new SessionException(ErrorCode.ERR_BagFull);
        }
        foreach (Item item in items)
        {
            Store.Give(item, heroId);
            _added.Add(item);
            if (Rules.IsFamous(item))
            {
                PushToAll(new G2C_NoticeBroadcast { NoticeInfo = "Notice_Found", ColorType = (int)LuaColorEnum.Orange, NoticeArgs = { Hero.Name, item.Name + "_Name" } });
            }
        }
    }

    /// <summary>Finds an item of the hero's; fails when he has none with this id.</summary>
    public Item Find(long id) => Store.FindItem(heroId, id) ?? throw new SessionException(ErrorCode.ERR_Gone);

    public void Remove(Item item)
    {
        Store.Remove(item);
        _removed.Add(item);
    }

    /// <summary>Takes an item from the hero and puts it into a mail.</summary>
    public void Enclose(Item item, long mail)
    {
        Store.Enclose(item, mail);
        _removed.Add(item);
    }

    /// <summary>Sends to whoever asks, whether he hears pushes yet or not.</summary>
    public void Send(IMessage message) => _frames.Add((Player, world.Wrap(message)));

    /// <summary>Tells a hero something, if he plays.</summary>
    public void Push(long hero, IMessage message)
    {
        if (world.Find(hero) is { HearsPushes: true } listener)
        {
            _frames.Add((listener, world.Wrap(message)));
        }
    }

    public void PushToAll(IMessage message)
    {
        byte[] frame = world.Wrap(message);
        _frames.AddRange(world.Listeners.Select(listener => (listener, frame)));
    }

    /// <summary>Changes what is only kept in memory, once everything has been committed.</summary>
    public void Afterwards(Action change) => _afterwards.Add(change);

    /// <summary>Makes this player the only one with the hero.</summary>
    public void Enter(long hero)
    {
        if (world.Find(hero) is { } other)
        {
            _frames.Add((other, world.Wrap(new G2C_Logout { Error = ErrorCode.ERR_PlayedElsewhere })));
            Afterwards(other.End);
        }
        Afterwards(() => world.Enter(Player, hero));
    }

    /// <summary>Keeps the hero and says what has changed about him. The last thing before the commit, but for the reply.</summary>
    public void Finish()
    {
        if (_hero is not null && _hero != _before)
        {
            Store.Save(_hero);
            if ((_hero.Exp, _hero.Gold, _hero.Level, _hero.GateLevel) != (_before!.Exp, _before.Gold, _before.Level, _before.GateLevel))
            {
                Push(heroId, new G2C_RefreshBaseProp { Exp = _hero.Exp, Gold = _hero.Gold, Level = _hero.Level, GateLevel = _hero.GateLevel });
            }
        }
        if (_added.Count + _removed.Count > 0)
        {
            Push(heroId, new G2C_RefreshItem
            {
                AddPackage = _added.Count > 0 ? Item.Pack(_added) : null,
                RemovePackage = _removed.Count > 0 ? Item.Pack(_removed) : null,
            });
        }
    }

    /// <summary>Sends everything and changes what is only kept in memory. Comes after the commit.</summary>
    public void Tell()
    {
        foreach ((Player to, byte[] frame) in _frames)
        {
            to.Send(frame);
        }
        _afterwards.ForEach(static change => change());
    }
}
