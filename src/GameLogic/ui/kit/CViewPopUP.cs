using System.Runtime.InteropServices;

namespace GameLogic.UI.Kit;

/// <summary>How a panel opens and closes: movements of its elements. Items are known by their place in the list; -1 is all of them.</summary>
public class CViewPopUP : Component
{
    public enum PopUpType
    {
        Fade,
        Scale,
        Move,
    }

    public List<PopUpItem> popUpItems = [];

    /// <summary>Opens the panel. The item that ends last calls back; when none plays, the call comes at once.</summary>
    public void StartPlay(int index, Action? callback = null)
    {
        if (index != -1)
        {
            Play(index, callback);
            return;
        }
        PopUpItem? last = null;
        foreach (PopUpItem item in Chosen(-1))
        {
            if (item.bHideAnimation)
            {
                // What the last closing has done must not stay.
                item.Rewind();
            }
        }
        foreach (PopUpItem item in Chosen(-1))
        {
            if (item is { bStartPlay: true, bHideAnimation: false })
            {
                item.Play();
                last = item.mPlaying && (last is null || EndOf(item) > EndOf(last)) ? item : last;
            }
        }
        if (last is null)
        {
            callback?.Invoke();
        }
        else
        {
            last.OnCallBack = callback ?? last.OnCallBack;
        }
    }

    /// <summary>Closes the panel. Of all items, only those that play backwards call back.</summary>
    /// <returns>The seconds after which everything has ended. Items that do not play count as well.</returns>
    public float EndBack(int index, Action? callback = null)
    {
        float longest = 0f;
        foreach (PopUpItem item in Chosen(index))
        {
            bool reverses = item is { bHidePlayReverse: true, bEndPlay: true };
            longest = MathF.Max(longest, EndOf(item));
            Close(item, reverses, reverses || index != -1 ? callback : null);
        }
        return longest;
    }

    /// <summary>Plays forwards, whether or not the item belongs to the opening.</summary>
    public void Play(int index, Action? callback = null)
    {
        foreach (PopUpItem item in Chosen(index))
        {
            if (index != -1 || !item.bHideAnimation)
            {
                item.OnCallBack = callback ?? item.OnCallBack;
                item.Play();
            }
        }
    }

    /// <summary>Plays what belongs to a closing.</summary>
    /// <returns>The length of the longest movement.</returns>
    public float Back(int index, Action? callback = null)
    {
        float longest = 0f;
        foreach (PopUpItem item in Chosen(index))
        {
            longest = MathF.Max(longest, item.fDurationTime);
            Close(item, item.bHidePlayReverse, item.bHidePlayReverse || item.bHideAnimation || index != -1 ? callback : null);
        }
        return longest;
    }

    /// <summary>Whether an item of the closing is playing. The callback replaces the one that each such item had.</summary>
    public bool isHidePlaying(Action? callback)
    {
        bool isAnyPlaying = false;
        foreach (PopUpItem item in Chosen(-1))
        {
            if (item.mPlaying && (item.bHidePlayReverse || item.bHideAnimation))
            {
                item.OnCallBack = callback;
                isAnyPlaying = true;
            }
        }
        return isAnyPlaying;
    }

    /// <summary>Whether every item has come to its end at least once.</summary>
    public bool isEnd() => popUpItems.TrueForAll(static item => item.mEnd);

    public bool isPlaying() => popUpItems.TrueForAll(static item => item.mPlaying);

    /// <summary>Jumps to the end of every movement.</summary>
    public void Finish() => popUpItems.ForEach(static item => item.OnDestroy());

    protected override void OnDestroy() => Finish();

    private ReadOnlySpan<PopUpItem> Chosen(int index)
    {
        ReadOnlySpan<PopUpItem> all = CollectionsMarshal.AsSpan(popUpItems);
        return index == -1 ? all : (uint)index < (uint)all.Length ? all.Slice(index, 1) : default;
    }

    private static void Close(PopUpItem item, bool reverses, Action? callback)
    {
        item.OnCallBack = callback ?? item.OnCallBack;
        if (item.bHideAnimation)
        {
            item.Play();
        }
        if (reverses)
        {
            item.Back();
        }
    }

    private static float EndOf(PopUpItem item) => item.fStartTime + item.fDurationTime;
}
