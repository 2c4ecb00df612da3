using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Lua;

namespace Velmora.Bench;

/// <summary>How a level of the normal map went, up to the first time that he passed it.</summary>
/// <param name="Tries">How often he began it.</param>
/// <param name="Minutes">How long the try took that passed.</param>
/// <param name="Health">The least that he had left in that try, in percent.</param>
/// <param name="Alone">How much of that time no monster was in the picture, in percent.</param>
/// <param name="HeroLevel">With which level he began that try.</param>
/// <param name="Wishes">How many offers of the shops would improve him.</param>
/// <param name="Covered">How much of the boss the player did not see, in percent.</param>
/// <param name="Hidden">For how much of the fight the boss hid the hero, in percent.</param>
internal sealed record LevelRecord(GameLevelConfigInfo Level, int Tries, double Minutes, int Health, int Alone, int HeroLevel, long Gold, int Wishes, string BestPiece, int Covered, int Hidden);

/// <summary>A new player's way through the normal map. The hero fights by himself, and between the fights the player does what his habits are.</summary>
internal sealed class Journey : IDisposable
{
    /// <summary>Who needs longer for one try does not get on.</summary>
    private const double LongestTry = 900;

    /// <summary>Every so many levels there is a boss, for whom he equips himself.</summary>
    private const int BossDistance = 5;

    private readonly Playthrough _game;
    private readonly Habits _habits;
    private readonly BossPicture _picture;
    private double _began;
    private double _ended;
    private bool _hasEntered;
    private bool _hasDied;

    /// <summary>The least that he had left in this try, in percent.</summary>
    private int _health;

    /// <summary>For how many seconds of this try no monster was in the picture.</summary>
    private double _alone;

    public Journey(int seed, Care care)
    {
        _game = new Playthrough(seed);
        _habits = new Habits(_game, care);
        _picture = new BossPicture();
        API.GameEvent.Add(GameEventId.PLAYER_START_FIGHT, _ => _began = Time.Real);
        API.GameEvent.Add(GameEventId.PLAYER_END_FIGHT, _ => _ended = Time.Real);
        API.GameEvent.Add(GameEventId.ENTER_NEXT_LEVEL, _ => _hasEntered = true);
        API.GameEvent.Add(GameEventId.PLAYER_DEAD_EVENT, _ => _hasDied = true);
    }

    public List<string> Errors => _game.Errors;

    /// <summary>How often he has begun the level that he has not passed yet.</summary>
    public int Tries { get; private set; }

    /// <summary>Plays one level to its end or to the hero's, and does what comes of it. Returns the record of a level that he has passed.</summary>
    public LevelRecord? PlayOn()
    {
        if (API.Scene.CurSceneType == SceneType.MainScene)
        {
            _game.Fight(Playthrough.Hero.passGateLevel);
        }
        int level = GeneratorSingle2D.Ins.gateLevel, heroLevel = Playthrough.Hero.level;
        Tries++;
        if (!Try())
        {
            if (_habits.CanBuy)
            {
                GoShopping();
            }
            return null;
        }
        // The next level may begin while he looks through his bag.
        double seconds = _ended - _began;
        _habits.Tidy();
        GameLevelConfigInfo row = API.Serializer.GetSerializer<GameLevelConfigSerializer>()!.GetLevelInfo((int)FightMapType.NormalScene, level)!;
        LevelRecord record = new(row, Tries, seconds / 60, _health, (int)(_alone * 100 / seconds), heroLevel, Playthrough.Hero.gold, _habits.Wishes().Count, Habits.BestPiece?.itemId ?? "nothing", _picture.Covered, _picture.Hidden);
        Tries = 0;
        if ((level + 1) % BossDistance == 0 && _habits.CanBuy)
        {
            GoShopping();
        }
        return record;
    }

    /// <summary>Ends the fight and rests in the town for some seconds.</summary>
    public void Rest(float seconds)
    {
        if (API.Scene.CurSceneType != SceneType.MainScene)
        {
            _game.GoHome();
        }
        _game.Run(seconds);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Goes to the town, from where he comes back to the level that he was in.</summary>
    private void GoShopping()
    {
        _game.GoHome();
        _habits.Shop();
    }

    /// <summary>Whether the hero passes the level that he is in, or is about to begin.</summary>
    private bool Try()
    {
        _hasEntered = _hasDied = false;
        _health = 100;
        _alone = 0;
        for (double end = Time.Real + LongestTry; !_hasEntered && !_hasDied;)
        {
            if (Time.Real > end)
            {
                throw new TimeoutException($"The hero does not get on in level {GeneratorSingle2D.Ins.gateLevel}.");
            }
            _game.Step();
            _picture.Look();
            _health = Math.Min(_health, Playthrough.Hero.hpValue * 100 / Playthrough.Hero.maxHpValue);
            if (_began >= _ended && !SceneObject.FindComponents<Monster>().Exists(IsInPicture))
            {
                _alone += Time.Delta;
            }
        }
        return _hasEntered;
    }

    private static bool IsInPicture(Monster monster)
    {
        Vector3 place = Camera.Main!.WorldToScreen(monster.Transform.Position + Vector3.UnitY);
        return place.Z > 0f && place.X >= 0f && place.X <= Screen.Size.X && place.Y >= 0f && place.Y <= Screen.Size.Y;
    }
}
