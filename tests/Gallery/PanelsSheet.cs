using System.Numerics;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.UI;
using GameLogic.UI.Kit;
using Velmora.Engine;
using Language = Launch.Language;

namespace Velmora.Gallery;

/// <summary>
/// Panels as the game shows them: one in each band and one on each layer, opened in no order, one with a sub-panel, and
/// one that has a class instead of a script and a list of ten thousand rows.
/// </summary>
internal sealed class PanelsSheet : Sheet
{
    // From back to front.
    private static readonly (string Name, short Depth)[] s_bands =
    [
        ("Lowest", Depth.DEEP_LOWEST), ("Low", Depth.DEEP_LOW), ("Middle", Depth.DEEP_MIDDLE), ("Guide", Depth.DEEP_GUIDE),
        ("High", Depth.DEEP_HIGH), ("Higher", Depth.DEEP_HIGHER), ("Highest", Depth.DEEP_HIGHEST),
    ];

    private static readonly string[] s_layers =
    [
        GameLayerSortDefine.LAYER_DEFAULT, GameLayerSortDefine.LAYER_LOWEST, GameLayerSortDefine.LAYER_LOWER, GameLayerSortDefine.LAYER_LOW,
        GameLayerSortDefine.LAYER_NORMAL, GameLayerSortDefine.LAYER_HIGH, GameLayerSortDefine.LAYER_HIGHER, GameLayerSortDefine.LAYER_HIGHEST,
    ];

    private sealed class Chronicle() : SharpIPanel("Chronicle")
    {
        public override void OnStart()
        {
            base.OnStart();
            SharpLoopScrollRect list = GetChild<SharpLoopScrollRect>("Root/Rows")!;
            list.SetCellClass<KitSheet.Row>();
            list.SetObjectsToFill(Enumerable.Range(1, 10_000).ToList());
            list.RefreshCells(true);
            list.NormalizedPosition = new Vector2(0.7f);
        }
    }

    protected override void Draw()
    {
        Game.Begin(Language.LanguageType.English);
        foreach (int i in new[] { 3, 0, 6, 2, 5, 1, 4 })
        {
            GiveCard(s_bands[i].Name, i);
            API.Gui.ShowSynch(s_bands[i].Name, null, s_bands[i].Depth, isResident: false);
        }
        Run(0.5f);
        Shoot();

        // The front one closes, and the next is touched.
        API.Gui.HidePanel("Highest");
        Hands.Tap(new Vector2(300f, 300f));
        Run(0.08f);
        Shoot();
        Clear();

        // The last ones have the greatest depths.
        foreach (int i in new[] { 3, 7, 0, 6, 2, 5, 1, 4 })
        {
            GiveCard("On" + s_layers[i], i);
            API.Gui.ShowSynch("On" + s_layers[i], null, Depth.DEEP_MIDDLE, isResident: false, s_layers[i]);
        }
        Run(0.5f);
        Shoot();
        Clear();

        Give("Codex", """
            <Panel><Window title="Codex"/><CloseButton name="btnClose"/>
              <CSubFrame name="Page" rect="fill in 72,190,72,72"><Frame subIndex="0" frameName="Beetle"/></CSubFrame>
            </Panel>
            """, "API.Gui:ShowSubPanel(0, this)");
        Give("Beetle", """
            <SubPanel>
              <Image rect="fill" sprite="CommonUI/Well"/>
              <CText rect="fill in 48" fontSize="42" color="#EFE3C8" content="This page is a panel's part, with a script and a template of its own."/>
            </SubPanel>
            """, "", ResourceDefine.UI_SUB_PATH);
        API.Gui.ShowPanelHighestSynch("Codex");
        Run(0.5f);
        Shoot();

        Give("Chronicle", """
            <Panel><Window title="Chronicle"/><CloseButton name="btnClose"/>
              <LoopList name="Rows" rect="fill in 72,190,72,72">
                <Image name="back" sprite="CommonUI/Row"/>
                <CText name="Text" rect="fill in 36,20" fontSize="34" color="#EFE3C8"/>
              </LoopList>
            </Panel>
            """, "");
        API.Gui.ShowPanelHighestSynch<Chronicle>();
        Run(0.5f);
        Shoot();
    }

    private static void GiveCard(string name, int place) => Give(name, $"""
        <Panel><Skin rect="center 640x440 at {place * 56 - 196},{640 - place * 184}">
          <TitleBand title="{name}"/>
          <CText name="txt" rect="bottom *x120 in 48,72" fontSize="42" color="#EFE3C8"/>
        </Skin></Panel>
        """, """this:GetText("Root/Skin/txt").text = "Depth " .. this.deep""");

    private void Clear()
    {
        API.Gui.GetCurrentShowPanles().ForEach(API.Gui.DestroyPanel);
        Run(0.5f);
    }

    private static void Give(string name, string template, string onShow, string? folder = null)
    {
        Resources.Give((folder ?? ResourceDefine.UIPATH) + name, Importers.Template(name, template));
        Resources.Give($"{ResourceDefine.LUA_ROOT_MODULE}{name}.lua", new TextAsset($$"""
            {{name}} = {}
            function {{name}}:OnStart() end
            function {{name}}:OnShow() {{onShow}} end
            function {{name}}:OnHide() end
            function {{name}}:OnDestroy() end
            """));
    }
}
