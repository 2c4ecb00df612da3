using System.Numerics;

namespace GameLogic.UI.Effects;

/// <summary>
/// Plays the same moves on any number of texts, each in its own time. It only says when a move begins: whoever sets
/// <see cref="UiAniCall"/> carries it out.
/// </summary>
public class UIAnimationMono : Component
{
    public enum AnimationType
    {
        MOVE,
        ROTATE,
        SCALE,
        ALPHA,
    }

    public enum TweenMethod
    {
        Linear,
        EaseIn,
        EaseOut,
        EaseInOut,
        BounceIn,
        BounceOut,
    }

    /// <summary>Carries out one move of a text from start to end; an alpha is the x of both.</summary>
    public delegate void UIAnimationCall(SceneObject obj, AnimationType type, Vector3 start, Vector3 end, float cost, TweenMethod method);

    /// <summary>Called when all moves of a text are over.</summary>
    public delegate void AnimationOverCall(Text txt, int type);

    /// <summary>A move: what changes, when it begins after the text did, how long it takes and where it goes.</summary>
    [Serializable]
    public class AnimationData
    {
        public AnimationType type;
        public TweenMethod method;
        public float startTime;
        public float costTime;

        /// <summary>The way of a move; for all others the value at the end.</summary>
        public Vector3 offsetVec3;

        internal bool IsValid => costTime > 0f && startTime >= 0f && !(type == AnimationType.ALPHA && offsetVec3.X is < 0f or > 1f);
    }

    /// <summary>A text that is under way.</summary>
    private sealed record AnimationObj(Text txt, int type, AnimationOverCall? overCall)
    {
        public float count { get; set; }

        public List<int> HasDoneList { get; } = [];
    }

    /// <summary>Carries out the moves of all instances. While it is null, they wait.</summary>
    public static UIAnimationCall? UiAniCall;

    public List<AnimationData> Mlist = [];

    /// <summary>Set it after a change of the moves: they are looked through before the next one begins.</summary>
    public bool CheckData;

    private readonly List<AnimationObj> mTextList = [];
    private bool bDataChecked;
    private float MaxTime = -1f;

    /// <summary>Begins with a text; nothing happens when it is under way already.</summary>
    /// <param name="type">Given back at the end.</param>
    /// <param name="call">Runs at the end, unless the text is destroyed before.</param>
    public void StartPlay(Text txt, int type, AnimationOverCall? call)
    {
        if (!mTextList.Exists(playing => playing.txt == txt))
        {
            mTextList.Add(new AnimationObj(txt, type, call));
        }
    }

    protected override void Awake() => Check();

    protected override void Update()
    {
        if (CheckData)
        {
            Check();
        }
        for (int i = mTextList.Count - 1; bDataChecked && i >= 0; i--)
        {
            AnimationObj playing = mTextList[i];
            if (playing.txt == null)
            {
                mTextList.RemoveAt(i);
                continue;
            }
            PlayDue(playing);
            if (playing.count > MaxTime)
            {
                mTextList.RemoveAt(i);
                playing.overCall?.Invoke(playing.txt, playing.type);
            }
            else
            {
                playing.count += Time.Delta;
            }
        }
    }

    /// <summary>One bad move keeps all of them from being played.</summary>
    private void Check()
    {
        CheckData = false;
        bDataChecked = Mlist.TrueForAll(static track => track.IsValid);
        MaxTime = -1f;
        foreach (AnimationData track in Mlist)
        {
            MaxTime = MathF.Max(MaxTime, track.startTime + track.costTime);
        }
    }

    private void PlayDue(AnimationObj playing)
    {
        for (int i = 0; i < Mlist.Count && UiAniCall is not null; i++)
        {
            AnimationData track = Mlist[i];
            if (track.startTime > playing.count || playing.HasDoneList.Contains(i))
            {
                continue;
            }
            Transform at = playing.txt.Transform;
            Vector3 start = track.type switch
            {
                AnimationType.MOVE => at.LocalPosition,
                AnimationType.ROTATE => at.LocalEuler,
                AnimationType.SCALE => at.LocalScale,
                _ => new Vector3(playing.txt.Color.A, 0f, 0f),
            };
            Vector3 end = track.type == AnimationType.MOVE ? start + track.offsetVec3 : track.offsetVec3;
            playing.HasDoneList.Add(i);
            UiAniCall(playing.txt.SceneObject, track.type, start, end, track.costTime, track.method);
        }
    }
}
