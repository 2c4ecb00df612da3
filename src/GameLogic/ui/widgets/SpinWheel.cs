using System.Collections;
using System.Numerics;

namespace GameLogic.UI;

/// <summary>A wheel of fortune: turns some times about its middle and comes to rest on an item.</summary>
public class SpinWheel : Component
{
    /// <summary>How the way is spread over the time, both from 0 to 1. One of these is taken for each spin.</summary>
    public List<Curve> animationCurves = [];

    public float speed = 1f;

    private float anglePerItem;
    private int itemNumber;
    private bool rotateCommand;
    private int targetItemIndex;
    private bool CW = true;
    private Action? EndCallBack;

    // Turns and seconds of every spin; chosen by the first.
    private int randomTime;

    public bool Spinning { get; private set; }

    /// <summary>Spins the wheel from the next frame on, or after the spin under way, whose end then calls back in place of the old callback.</summary>
    /// <param name="itemNum">How many items there are on the wheel.</param>
    /// <param name="itemIndex">The item to rest on.</param>
    /// <param name="cw">Whether the wheel turns clockwise.</param>
    /// <param name="callback">Runs when it rests.</param>
    public void RotateUp(int itemNum, int itemIndex, bool cw, Action? callback)
    {
        (itemNumber, targetItemIndex, CW, EndCallBack) = (itemNum, itemIndex, cw, callback);
        anglePerItem = 360f / itemNumber;
        rotateCommand = true;
    }

    /// <summary>The angle without the whole turns.</summary>
    public float GetFitAngle(float angle) => angle is > 360f or < -360f ? GetFitAngle(angle - MathF.CopySign(360f, angle)) : angle;

    /// <summary>Turns the wheel in so many seconds from wherever it stands to this angle, counted in the direction of the spin.</summary>
    public IEnumerator SpinTheWheel(float time, float maxAngle)
    {
        Spinning = true;
        float direction = CW ? -1f : 1f, start = Transform.LocalEuler.Z;
        float way = maxAngle - direction * GetFitAngle(start);
        Curve curve = animationCurves[Chance.Range(0, animationCurves.Count)];
        for (float timer = 0f; timer < time; timer += Time.Delta * speed)
        {
            TurnTo(start + way * curve.Evaluate(timer / time) * direction);
            yield return null;
        }
        TurnTo(start + way * direction);
        Action? callback = EndCallBack;
        EndCallBack = null;
        Spinning = false;
        callback?.Invoke();
    }

    protected override void Start()
    {
        if (animationCurves.Count == 0)
        {
            animationCurves.Add(new Curve(new CurveKey(0f, 0f), new CurveKey(0.5f, 0.5f, 1f, 1f), new CurveKey(1f, 1f)));
        }
    }

    protected override void Update()
    {
        if (!rotateCommand || Spinning)
        {
            return;
        }
        rotateCommand = false;
        randomTime = randomTime == 0 ? Chance.Range(6, 8) : randomTime;
        StartRoutine(SpinTheWheel(randomTime, randomTime * 360f + anglePerItem * targetItemIndex));
    }

    protected override void OnDisable() => Spinning = false;

    private void TurnTo(float angle) => Transform.LocalEuler = new Vector3(0f, 0f, angle);
}
