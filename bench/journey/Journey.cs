using GameLogic.Client;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>How a level of the normal map went, up to the first time that he passed it.</summary>
/// <param name="Tries">How often he began it.</param>
/// <param name="Minutes">How long the try took that passed.</param>
/// <param name="HeroLevel">With which level he began that try.</param>
/// <param name="Repeats">How many levels he had to play again meanwhile, because he had been in the town.</param>
/// <param name="Wishes">How many offers of the shops would improve him.</param>
internal sealed record LevelRecord(GameLevelConfigInfo Level, int Tries, double Minutes, int HeroLevel, int Repeats, long Gold, int Wishes, string BestPiece);

/// <summary>A new player's way through the normal map. The hero fights by himself, and between the fights the player does what his habits are.</summary>
internal sealed class Journey : IDisposable
{
    /// <summary>Who needs longer for one try does not get on.</summary>
    private const double LongestTry = 900;

    /// <summary>Every so many levels there is a boss, for whom he equips himself.</summary>
    private const int BossDistance = 5;

    private readonly Playthrough _game;
    private readonly Habits _habits;
    private double _began;
    private double _ended;
    private bool _hasEntered;
    private bool _hasDied;

    public Journey(int seed, bool wearsNew)
    {
        _game = new Playthrough(seed);
        _habits = new Habits(_game, wearsNew);
        API.GameEvent.Add(GameEventId.PLAYER_START_FIGHT, _ => _began = Time.Real);
        API.GameEvent.Add(GameEventId.PLAYER_END_FIGHT, _ => _ended = Time.Real);
        API.GameEvent.Add(GameEventId.ENTER_NEXT_LEVEL, _ => _hasEntered = true);
        API.GameEvent.Add(GameEventId.PLAYER_DEAD_EVENT, _ => _hasDied = true);
    }

    public List<string> Errors => _game.Errors;

    /// <summary>Passes levels until this one is done. Ends earlier when he does not get on.</summary>
    /// <param name="patience">After so many tries he gives a level up.</param>
    public IEnumerable<LevelRecord> Play(int last, int patience)
    {
        GameLevelConfigSerializer levels = API.Serializer.GetSerializer<GameLevelConfigSerializer>()!;
        int next = GeneratorSingle2D.Ins.gateLevel, tries = 0, repeats = 0;
        while (next <= last)
        {
            int level = GeneratorSingle2D.Ins.gateLevel, heroLevel = Playthrough.Hero.level;
            tries += level == next ? 1 : 0;
            if (Try())
            {
                double minutes = (_ended - _began) / 60;
                _habits.Tidy();
                if (level < next)
                {
                    repeats++;
                    continue;
                }
                yield return new LevelRecord(levels.GetLevelInfo((int)FightMapType.NormalScene, level)!, tries, minutes, heroLevel,
                    repeats, Playthrough.Hero.gold, _habits.Wishes().Count, Habits.BestPiece?.itemId ?? "nothing");
                next++;
                tries = repeats = 0;
                if (next % BossDistance == 0 && next <= last && _habits.CanBuy)
                {
                    GoShopping();
                }
            }
            else if (tries >= patience)
            {
                yield break;
            }
            else if (_habits.CanBuy)
            {
                GoShopping();
            }
        }
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Goes to the town and comes back, which costs him the level before this one once more.</summary>
    private void GoShopping()
    {
        _game.GoHome();
        _habits.Shop();
        _game.Fight(Playthrough.Hero.passGateLevel);
    }

    /// <summary>Whether the hero passes the level that he is in, or is about to begin.</summary>
    private bool Try()
    {
        _hasEntered = _hasDied = false;
        for (double end = Time.Real + LongestTry; !_hasEntered && !_hasDied;)
        {
            if (Time.Real > end)
            {
                throw new TimeoutException($"The hero does not get on in level {GeneratorSingle2D.Ins.gateLevel}.");
            }
            _game.Step();
        }
        return _hasEntered;
    }
}
