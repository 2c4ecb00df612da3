using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>A panel with one of each kind of control, which says what it noticed. For steps that no panel of the game is needed for.</summary>
internal static class Playground
{
    private const string Panel = """
        <Canvas rect="fill" layer="UI" sortingLayer="Highest" sortingOrder="40000">
          <CanvasScaler/>
          <Raycaster/>
          <Skin name="Root" rect="fill in 36">
            <TitleBand title="Playground"/>
            <Heading name="Echo" rect="top *x64 in 48,150"/>
            <TextField name="Name" rect="top *x108 in 48,250" hint="Your name"/>
            <SliderBar name="Volume" rect="top *x96 in 48,390" value="0.5"/>
            <RichText name="Link" rect="top *x64 in 48,520" fontSize="42" alignment="center" content="&lt;link=ruins&gt;What the ruins hide&lt;/link&gt;" color="#4FA3E0"/>
            <ScrollView name="Rows" rect="fill in 48,640,48,48" content="View/Content" horizontal="false">
              <HitArea/>
              <RectMask name="View"><VerticalLayout name="Content" rect="top *x0" pivot="top" expandsWidth="true" spacing="12"><SizeFitter fitsHeight="true"/></VerticalLayout></RectMask>
            </ScrollView>
          </Skin>
        </Canvas>
        """;

    public static void Open()
    {
        SceneObject panel = SceneObject.Instantiate(Importers.Template("Playground", Panel));
        EngineObject.KeepAcrossScenes(panel);
        Text echo = Find<Text>("Echo");
        echo.Content = $"Volume {Preferences.GetFloat("playground", 0.5f)}";

        Find<InputField>("Name").Submitted.Add(name => echo.Content = $"Hello, {name}");
        Find<RichText>("Link").LinkClicked.Add(link => echo.Content = $"Link {link}");
        Find<Slider>("Volume").Changed.Add(volume =>
        {
            Preferences.SetFloat("playground", MathF.Round(volume, 2));
            echo.Content = $"Volume {Preferences.GetFloat("playground")}";
        });
        Find<Button>("TitleBand/btnClose").Clicked.Add(App.Quit);

        SceneObject button = Importers.Template("Row", "<SecondaryButton rect='*x108'/>");
        for (int i = 1; i <= 30; i++)
        {
            string name = $"Row {i}";
            SceneObject row = SceneObject.Instantiate(button, Find<ScrollView>("Rows").Content);
            row.GetComponentInChildren<Text>()!.Content = name;
            row.GetComponent<Button>()!.Clicked.Add(() => echo.Content = name);
        }

        T Find<T>(string path) where T : class => panel.FindChild($"Root/{path}")!.GetComponent<T>()!;
    }
}
