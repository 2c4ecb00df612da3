using System.Numerics;

namespace GameLogic.Screens;

// Coins fly from where gold was found to the gold counter.
public partial class HUDManager
{
    /// <summary>Degrees: coins first hop down, then fly up.</summary>
    private const float MIN_ANGLE = 180f, MAX_ANGLE = 360f;

    private const float MIN_RADIUS = 65f, MAX_RADIUS = 100f;

    /// <summary>In units of the canvas a second.</summary>
    private const float speed = 900f;

    [RowOf(typeof(SoundInfo))] private const int ARRIVAL_SOUND = 10007;
    private const string COIN_FRAMES = "HUDManager.Gold";

    /// <summary>The counter's place on the canvas.</summary>
    private static readonly Vector3 goldEndPos = new(358f, 923f, 0f);

    private readonly Dictionary<EffectWarp, Tween> m_tweenerCores = new(10);
    private readonly List<EffectWarp> m_effects = [];

    private readonly Curve animationCurve = new(
        new CurveKey(0f, 0f),
        new CurveKey(0.2359015f, 0.07320286f, 0.2523484f, 0.2523484f),
        new CurveKey(1f, 1f, 2f, 2f));

    private bool m_isFirstSend = true;

    /// <summary>Lets a handful of coins fly from a place of the world.</summary>
    public void PlayGoldEffect(Vector3 worldPos)
    {
        if (m_camera == null || !BaseHead.Project(m_camera, m_canvas, worldPos, out Vector2 from))
        {
            return;
        }
        Vector3 start = new(from, 0f);
        NextManager.OnNextEnterFrameDelegate launch = _ =>
        {
            float angle = Chance.Range(MIN_ANGLE, MAX_ANGLE);
            Play(start, MathUtils.GetInCirclePoint(from, Chance.Range(MIN_RADIUS, MAX_RADIUS), angle), goldEndPos);
        };
        int count = Chance.Range(3, 8);
        for (int i = 0; i < count; i++)
        {
            API.Next.Add(i, COIN_FRAMES, launch, null);
        }
    }

    /// <summary>Lets one coin fly, between points of the canvas.</summary>
    public void Play(Vector3 start, Vector3 pass, Vector3 end)
    {
        EffectWarp? coin = Unit.GetEffect("GoldEffect");
        if (coin == null)
        {
            return;
        }
        coin.MaunalDestroy();
        Place(coin, start, Chance.Range(0.6f, 1f));
        SmoothPath path = new(start, pass, end);
        m_isFirstSend = true;
        m_tweenerCores[coin] = coin.Transform.LocalMoveAlong(path, path.Length / (speed * Chance.Range(0.8f, 1.2f)))
            .SetEase(animationCurve)
            .OnComplete(() => Arrive(coin));
    }

    private void Arrive(EffectWarp coin)
    {
        if (m_isFirstSend)
        {
            m_isFirstSend = false;
            API.Sound.PlayOneShot(ARRIVAL_SOUND);
        }
        EffectWarp? star = Unit.GetEffect("StarEnd");
        if (star != null)
        {
            Place(star, coin.Transform.LocalPosition, 1f);
        }
        m_tweenerCores.Remove(coin);
        API.Pool.Recycle(coin);
    }

    private void Place(EffectWarp effect, Vector3 place, float size)
    {
        effect.Transform.SetParent(m_canvas.Transform, keepWorld: false);
        effect.Transform.LocalPosition = place;
        effect.Transform.LocalScale = new Vector3(size);
    }

    private void ClearCoins()
    {
        API.Next.Remove(COIN_FRAMES);
        foreach (Tween flight in m_tweenerCores.Values)
        {
            flight.Kill();
        }
        m_tweenerCores.Clear();
        // The canvas outlives the scene and its pools, so stars must not stay on it either.
        m_canvas.SceneObject.GetComponentsInChildren(m_effects, includeInactive: true);
        foreach (EffectWarp effect in m_effects)
        {
            effect.Destroy();
        }
        m_effects.Clear();
    }
}
