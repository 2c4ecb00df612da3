namespace GameLogic.UI;

/// <summary>
/// The movements that a figure is to go through one after the other, each with its seconds. Whoever plays them moves
/// <see cref="iCurIndex"/> on.
/// </summary>
public class SpineAnimations
{
    private static readonly Queue<SpineAnimations> cache = new();

    public int OnlyID;
    public int SpinID;
    public int iCurIndex;
    public float startTime;

    /// <summary>The figure.</summary>
    public Component? componet;

    public List<float> fTime = [];
    public List<string> animName = [];

    /// <summary>Whether all seconds are used up.</summary>
    public bool IsOver => iCurIndex >= fTime.Count;

    /// <summary>The seconds of the present movement, or 0.</summary>
    public float NextTimne => IsOver ? 0f : fTime[iCurIndex];

    /// <summary>The name of the present movement, or an empty one.</summary>
    public string NextName => iCurIndex >= animName.Count ? "" : animName[iCurIndex];

    /// <summary>An empty record, new or used before.</summary>
    public static SpineAnimations Creat() => cache.TryDequeue(out SpineAnimations? used) ? used : new SpineAnimations();

    /// <summary>Takes a record back.</summary>
    public static void Release(SpineAnimations sa)
    {
        sa.Clear();
        cache.Enqueue(sa);
    }

    public void Clear()
    {
        (OnlyID, SpinID, iCurIndex, startTime, componet) = (0, 0, 0, 0f, null);
        fTime.Clear();
        animName.Clear();
    }
}
