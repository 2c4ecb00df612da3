using System.Numerics;

namespace GameLogic.UI;

/// <summary>Marks an edge of a panel that keeps clear of a notch. The game's picture never lies under one, so nothing has to move.</summary>
public class UISafeArea : Component
{
    public enum SafeAreaDir
    {
        Left,
        Right,
    }

    public const int OnSdkNotchCallbak = 900009;

    public SafeAreaDir dir;
    public Vector2 v2;

    public static void Init()
    {
    }

    public static void OnInitNotchCallback(int index)
    {
    }

    public void Refresh(VarStore store)
    {
    }
}
