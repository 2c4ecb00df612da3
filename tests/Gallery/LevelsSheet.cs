using System.Numerics;
using GameLogic.Client;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>
/// The maps of the fights from above, with the numbers of their rooms: a row for each kind of walk in the table, six seeds each.
/// </summary>
internal sealed class LevelsSheet : Sheet
{
    private const int Seeds = 6;

    protected override int Columns => Seeds;

    protected override int Height => 800;

    protected override float Shape => 1f;

    protected override void Draw()
    {
        ResourceDefine.InitAllPath();
        API.Serializer.Load();
        Theatre.Build(0, figures: 0);
        Atmosphere air = new SceneObject("air").AddComponent<Atmosphere>();
        (air.FogStart, air.FogEnd) = (1000f, 2000f);
        Camera.Main!.IsOrthographic = true;
        Camera.Main.CullingMask |= Layers.Mask("UI");
        GameLevelConfigSerializer table = API.Serializer.GetSerializer<GameLevelConfigSerializer>()!;
        foreach (GameLevelConfigInfo level in Enum.GetValues<FightMapType>()
            .SelectMany(kind => table.GetTypeLevelInfos((int)kind)?.Values.AsEnumerable() ?? [])
            .DistinctBy(static level => string.Join(' ', [.. level.usedParams, .. level.usedSize])))
        {
            for (int seed = 1; seed <= Seeds; seed++)
            {
                Show(level, seed);
            }
        }
    }

    private void Show(GameLevelConfigInfo level, int seed)
    {
        (int[] walk, int[] size) = (level.usedParams, level.usedSize);
        (Vector2Int scene, Vector2Int tile) = (new(size[0], size[1]), new(size[2], size[3]));
        SceneObject root = new("map");
        MapUtils.Ins.Load(scene);
        TileManager.Ins.PreLoad(root.Transform, scene, tile);
        Chance.Seed(seed);
        List<PathVo> cells = [.. MapUtils.Ins.GetRandomPath(walk[0], walk[1], walk[2], walk[3], walk[4]).Values];
        foreach (PathVo cell in cells)
        {
            TileManager.Ins.Build(cell.cellType, PlaceOf(cell.position), cell.position, cell.segment, tile);
        }
        // The game shows only those near the hero.
        root.GetComponentsInChildren<TileBoxWarp>().ForEach(static box => box.Show());

        Look(PlaceOf(new(cells.Min(cell => cell.position.X), cells.Min(cell => cell.position.Y))), PlaceOf(new(cells.Max(cell => cell.position.X) + 1, cells.Max(cell => cell.position.Y) + 1)));
        SceneObject numbers = new("numbers", typeof(RectTransform), typeof(Canvas)) { Layer = Layers.UI };
        for (int id = 0; MapUtils.Ins.GetRoomById(id) is { } room; id++)
        {
            Vector3 seen = Camera.Main!.WorldToScreen(PlaceOf(room.centerPos) + new Vector3(tile.X / 2f, 0f, tile.Y / 2f));
            Text text = Paper.Write<Text>(numbers.Transform, seen.X - 20f, Screen.Size.Y - seen.Y - 15f, 40f, 30f, $"{id}");
            (text.Alignment, text.FontSize, text.IsBold, text.Color, text.OutlineWidth, text.OutlineColor) = (Align.Center, 26f, true, Color.White, 2f, Color.Hex("#10222B"));
        }
        Shoot();
        TileManager.Ins.Clear();
        EngineObject.DestroyNow(root);
        EngineObject.DestroyNow(numbers);

        Vector3 PlaceOf(Vector2Int cell) => new(cell.X * tile.X, 0f, cell.Y * tile.Y);
    }

    private static void Look(Vector3 min, Vector3 max)
    {
        Camera camera = Camera.Main!;
        Vector3 size = max - min;
        camera.OrthographicSize = MathF.Max(size.X, size.Z) * 0.53f * 16f / 9f;
        camera.Transform.SetPlace((min + max) / 2f + new Vector3(0f, 100f, 0f), Maths.Euler(90f, 0f, 0f));
    }
}
