using System.Numerics;
using GameLogic.UI.Kit;

namespace Velmora.Bench;

/// <summary>Scrolling a long list of the game, with rows of different heights.</summary>
internal sealed class ListFigures : Figures
{
    private const int Items = 10_000;

    private static readonly Item[] s_items =
        [.. Enumerable.Range(0, Items).Select(static i => new Item($"Item {i}", $"Level {i % 60}, found in the ruins", 140f + i * 37 % 5 * 30f))];

    private sealed record Item(string Name, string Note, float Height);

    private sealed class Row : SharpScrollCell
    {
        private CText _name = null!;
        private CText _note = null!;

        public override void Init() => (_name, _note) = (GetChild<CText>("Name")!, GetChild<CText>("Note")!);

        public override void SetData(object? data)
        {
            base.SetData(data);
            Item item = (Item)data!;
            (_name.text, _note.text) = (item.Name, item.Note);
            ((RectTransform)Transform).SizeDelta = new Vector2(0f, item.Height);
        }
    }

    public override void Measure()
    {
        using HeadlessHost host = new();
        new SceneObject("camera").AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        SceneObject root = SceneObject.Instantiate(Importers.Template("List", """
            <Canvas rect="fill" layer="UI">
              <CanvasScaler/>
              <Raycaster/>
              <SharpLoopVerticalRect name="list" rect="fill in 36" content="Content">
                <ScrollRectPool poolName="Row" poolObjectPrefab="Row"/>
                <HitArea/>
                <RectMask/>
                <VerticalLayout name="Content" rect="top *x0" pivot="top" expandsWidth="true" spacing="12"/>
                <CButton name="Row" rect="*x140" active="false">
                  <CImage sprite="CommonUI/Row"/>
                  <CImage name="Icon" rect="left 96x96 in 24" sprite="CommonUI/Star"/>
                  <CText name="Name" rect="top *x60 in 144,16" fontSize="42"/>
                  <CText name="Note" rect="top *x48 in 144,76" fontSize="34"/>
                </CButton>
              </SharpLoopVerticalRect>
            </Canvas>
            """));
        SharpLoopScrollRect list = root.GetComponentInChildren<SharpLoopScrollRect>()!;
        list.SetCellClass<Row>();
        list.SetObjectsToFill(s_items);
        list.RefreshCells(true);
        int direction = 1;
        void Scroll()
        {
            direction = list.itemTypeEnd >= Items ? -1 : list.itemTypeStart <= 0 ? 1 : direction;
            list.Velocity = new Vector2(0f, 4_000f * direction);
            host.Step();
        }
        Print($"scroll a list of {Items:N0} rows", Median(2_000, Scroll));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            Scroll();
        }
        Print("bytes allocated by a frame of it", (GC.GetAllocatedBytesForCurrentThread() - before) / 100, "bytes");
    }
}
