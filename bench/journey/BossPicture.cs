using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Screens;

namespace Velmora.Bench;

/// <summary>How well the player sees his fight with the last boss that has come.</summary>
internal sealed class BossPicture
{
    /// <summary>Figures are compared by squares of so many pixels.</summary>
    private const float Cell = 12f;

    private const int FramesBetweenLooks = 10;

    /// <summary>From here on the fight counts, in units of the world.</summary>
    private const float Reach = 16f;

    private Monster? _boss;
    private string _bossId = "";
    private int _frames, _looks, _hidden;
    private float _covered;

    public BossPicture() => API.GameEvent.Add(GameEventId.CREATE_BOSS, payload =>
    {
        _boss = (Monster)payload.GetObject();
        (_bossId, _looks, _hidden, _covered) = (_boss.unitId, 0, 0, 0f);
    });

    /// <summary>How much of the boss the picture's edge and the skill buttons take, on average, in percent.</summary>
    public int Covered => (int)MathF.Round(100f * _covered / Math.Max(1, _looks));

    /// <summary>For how much of the fight he hides most of the hero, in percent.</summary>
    public int Hidden => 100 * _hidden / Math.Max(1, _looks);

    /// <summary>Looks at the present frame.</summary>
    public void Look()
    {
        Player? hero = UnitManager.Ins.player;
        if (_frames++ % FramesBetweenLooks != 0 || hero == null || hero.isDead || _boss == null || _boss.isDead || _boss.unitId != _bossId
            || Vector3.Distance(hero.Transform.Position, _boss.Transform.Position) > Reach || Camera.Main is not { } camera || !API.Gui.TryGetShowPanel(out FightPanel? panel))
        {
            return;
        }
        HashSet<(int, int)> boss = Outline(_boss, camera), man = Outline(hero, camera);
        RectTransform buttons = panel!.GetGameObject("Root/SkillLayout")!.RectTransform;
        _looks++;
        _covered += boss.Count(cell => IsCovered(cell, buttons)) / (float)boss.Count;
        if (camera.WorldToScreen(_boss.Transform.Position).Z < camera.WorldToScreen(hero.Transform.Position).Z && man.Count(boss.Contains) * 2 > man.Count)
        {
            _hidden++;
        }
    }

    private static bool IsCovered((int X, int Y) cell, RectTransform buttons)
    {
        Vector2 pixel = new Vector2(cell.X + 0.5f, cell.Y + 0.5f) * Cell;
        return pixel.X < 0f || pixel.Y < 0f || pixel.X > Screen.Size.X || pixel.Y > Screen.Size.Y
            || (CanvasSpace.ScreenToLocal(buttons, pixel, out Vector2 local) && buttons.Rect.Contains(local));
    }

    /// <summary>All squares of the picture, and beside it, in which something of a figure is seen.</summary>
    private static HashSet<(int X, int Y)> Outline(Component unit, Camera camera)
    {
        HashSet<(int, int)> cells = [];
        foreach (FigureRenderer figure in unit.SceneObject.GetComponentsInChildren<FigureRenderer>())
        {
            Mesh mesh = figure.Mesh!;
            Vector2[] corners = Array.ConvertAll(mesh.Vertices, vertex =>
            {
                Vector3 place = figure.Pose.Length == 0 ? vertex.Position : Vector3.Transform(vertex.Position, figure.Pose[vertex.Joint]);
                Vector3 seen = camera.WorldToScreen(figure.Transform.ToWorld(place));
                return new Vector2(seen.X, seen.Y) / Cell;
            });
            for (int i = 0; i < mesh.Indices.Length; i += 3)
            {
                Vector2 corner = corners[mesh.Indices[i]], right = corners[mesh.Indices[i + 1]] - corner, left = corners[mesh.Indices[i + 2]] - corner;
                int steps = 1 + (int)MathF.Max(right.Length(), left.Length());
                for (int a = 0; a <= steps; a++)
                {
                    for (int b = 0; a + b <= steps; b++)
                    {
                        Vector2 point = corner + (right * a + left * b) / steps;
                        cells.Add(((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y)));
                    }
                }
            }
        }
        return cells;
    }
}
