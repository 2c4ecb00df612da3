using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Every control in every state, as the pieces make them.</summary>
internal sealed class ControlsSheet : Sheet
{
    protected override int Height => 1440;

    protected override void Draw()
    {
        Buttons();
        Choices();
        Typing();
        Lists();
        new SceneObject("tuning").AddComponent<Tuning>();
        Shoot();
    }

    private void Buttons()
    {
        SceneObject page = new Paper().Put("""
            <Skin rect="fill in 36">
              <TitleBand title="Buttons"/>
              <Label rect="top-left 480x48 in 48,150" content="At rest, pressed, switched off"/>
              <PrimaryButton name="a" rect="top-left 300x108 in 48,210" text="Equip"/>
              <PrimaryButton name="aDown" rect="top-left 300x108 in 354,210" text="Equip"/>
              <PrimaryButton name="aOff" rect="top-left 300x108 in 660,210" text="Equip" interactable="false"/>
              <SecondaryButton name="b" rect="top-left 300x108 in 48,348" text="继续游戏"/>
              <SecondaryButton name="bDown" rect="top-left 300x108 in 354,348" text="继续游戏"/>
              <SecondaryButton name="bOff" rect="top-left 300x108 in 660,348" text="继续游戏" interactable="false"/>
              <DangerButton name="c" rect="top-left 300x108 in 48,486" text="Sell all"/>
              <DangerButton name="cDown" rect="top-left 300x108 in 354,486" text="Sell all"/>
              <DangerButton name="cOff" rect="top-left 300x108 in 660,486" text="Sell all" interactable="false"/>
              <RoundButton name="d" rect="top-left 96x96 in 48,630" icon="CommonUI/Plus"/>
              <RoundButton rect="top-left 96x96 in 168,630" icon="CommonUI/Minus"/>
              <RoundButton rect="top-left 96x96 in 288,630" icon="CommonUI/Arrow"/>
              <RoundButton rect="top-left 96x96 in 408,630" icon="CommonUI/Lock"/>
              <RoundButton name="dDown" rect="top-left 96x96 in 528,630" icon="CommonUI/Plus"/>
              <RoundButton rect="top-left 96x96 in 648,630" icon="CommonUI/Plus" interactable="false"/>
              <RoundButton rect="top-left 96x96 in 768,630" icon="CommonUI/Star"><Badge count="3"/></RoundButton>
              <Image rect="top 60%x24 in 0,770" sprite="CommonUI/Divider" keepsAspect="true"/>
              <Label rect="top-left 480x48 in 48,810" content="Frames by quality"/>
              <Image rect="top-left 200x200 in 48,870" sprite="CommonUI/Bag_Normal"/>
              <Image rect="top-left 200x200 in 278,870" sprite="CommonUI/Bag_Magic"/>
              <Image rect="top-left 200x200 in 508,870" sprite="CommonUI/Bag_Rare"/>
              <Image rect="top-left 200x200 in 738,870" sprite="CommonUI/Bag_Unique"/>
              <Image rect="top-left 220x420 in 36,1110" sprite="CommonUI/Equip_Normal"/>
              <Image rect="top-left 220x420 in 274,1110" sprite="CommonUI/Equip_Magic"/>
              <Image rect="top-left 220x420 in 512,1110" sprite="CommonUI/Equip_Rare"/>
              <Image rect="top-left 220x420 in 750,1110" sprite="CommonUI/Equip_Unique"/>
              <Image rect="bottom-left 480x120 in 48,80" sprite="CommonUI/Tip"><Label rect="fill in 36,0" content="A hint"/></Image>
              <Image rect="bottom-right 400x120 in 48,80" sprite="CommonUI/Well"><Label rect="fill in 36,0" content="A well"/></Image>
            </Skin>
            """);
        HoldDown(page, "Skin/aDown", "Skin/bDown", "Skin/cDown", "Skin/dDown");
        Shoot();
        EngineObject.DestroyNow(page.Transform.Parent!.SceneObject);
    }

    private void Choices()
    {
        SceneObject page = new Paper().Put("""
            <Skin rect="fill in 36">
              <TitleBand title="Choices"/>
              <ToggleGroup name="graphics" rect="top-left 900x96 in 48,370">
                <Choice rect="left 290x96" text="Low" group=".."/>
                <Choice rect="center 290x96" text="Medium" group=".." isOn="true"/>
                <Choice rect="right 290x96" text="High" group=".."/>
              </ToggleGroup>
              <Switch rect="top-left 144x96 in 48,490"/>
              <Switch rect="top-left 144x96 in 248,490" isOn="true"/>
              <Switch rect="top-left 144x96 in 448,490" interactable="false"/>
              <Switch rect="top-left 144x96 in 648,490" isOn="true" interactable="false"/>
              <SliderBar rect="top *x96 in 48,610"/>
              <SliderBar rect="top *x96 in 48,710" value="0.4"/>
              <SliderBar rect="top *x96 in 48,810" value="1"/>
              <SliderBar rect="top *x96 in 48,910" value="0.7" interactable="false"/>
              <Meter name="m1" rect="top *x32 in 48,1030" ink="#7BE0A2" value="0.03"/>
              <Meter name="m2" rect="top *x48 in 48,1080" ink="#E8663F" value="0.62"/>
              <Meter name="m3" rect="top *x32 in 48,1150" ink="#4FA3E0" value="1"/>
              <ToggleGroup name="tabs" rect="top *x96 in 48,1240">
                <Tab rect="left 220x96" text="Weapons" group=".." isOn="true"/>
                <Tab rect="left 220x96 at 228,0" text="Armour" group=".."/>
                <Tab rect="left 220x96 at 456,0" text="药水" group=".."/>
                <Tab rect="left 220x96 at 684,0" text="Closed" group=".." interactable="false"/>
              </ToggleGroup>
              <Image rect="top *x300 in 48,1333" sprite="CommonUI/Well"/>
            </Skin>
            """);
        Run(0.4f);
        Shoot();
        EngineObject.DestroyNow(page.Transform.Parent!.SceneObject);
    }

    private void Typing()
    {
        SceneObject page = new Paper().Put("""
            <Skin rect="fill in 36">
              <TitleBand title="Text fields"/>
              <TextField name="empty" rect="top *x108 in 48,160" hint="Your name"/>
              <TextField name="full" rect="top *x108 in 48,290" text="Ankhara 安卡拉"/>
              <TextField name="secret" rect="top *x108 in 48,420" text="password" content="password"/>
              <TextField name="off" rect="top *x108 in 48,550" text="Switched off" interactable="false"/>
              <TextField name="typed" rect="top *x108 in 48,680" text="The caret is where one types"/>
              <TextField name="long" rect="top *x320 in 48,810" align="topLeft" lines="multiLineNewline"/>
            </Skin>
            """);
        page.FindChild("Skin/long")!.GetComponent<InputField>()!.Text = "Several lines, which go on below where the field ends.\nAnd one more, in Chinese: 沙漠上空的遗迹漂浮在暮色之中。";
        page.FindChild("Skin/typed")!.GetComponent<InputField>()!.ActivateInputField();
        Hands.Press(Key.Left, with: Key.LeftShift);
        Hands.Press(Key.Left, with: Key.LeftControl);
        Run(0.3f);
        Shoot();
        page.FindChild("Skin/long")!.GetComponent<InputField>()!.ActivateInputField();
        Hands.Press(Key.A, with: Key.LeftControl);
        Run(0.3f);
        Shoot();
        EngineObject.DestroyNow(page.Transform.Parent!.SceneObject);
    }

    private void Lists()
    {
        string rows = string.Concat(Enumerable.Range(1, 20).Select(static i => $"""
            <Button rect="*x140"><Image sprite="CommonUI/{(i == 3 ? "RowOn" : "Row")}"/><Heading rect="fill in 36,0" content="Row {i}"/></Button>
            """));
        SceneObject page = new Paper().Put($"""<Skin rect="fill in 36"><TitleBand title="A list"/><ScrollView name="list" rect="fill in 36,150,36,36" content="Rows" horizontal="false"><HitArea/><RectMask/><VerticalLayout name="Rows" rect="top *x0" pivot="top" expandsWidth="true" spacing="12"><SizeFitter fitsHeight="true"/>{rows}</VerticalLayout></ScrollView></Skin>""");
        Run(0.2f);
        Hands.Drag(page.FindChild("Skin/list")!, new Vector2(0f, 500f));
        Run(0.5f);
        Shoot();
    }

    /// <summary>A finger on each of these.</summary>
    private void HoldDown(SceneObject page, params string[] paths)
    {
        Run(0.1f);
        for (int i = 0; i < paths.Length; i++)
        {
            Hands.TouchDown(Hands.MiddleOf(page.FindChild(paths[i])!), touch: i + 1);
        }
        Run(0.3f);
    }

    private sealed class Tuning : Component
    {
        protected override void OnGui()
        {
            Gui.Button(new Rect(200f, 300f, 200f, 40f), "Reset");
            Gui.Toggle(new Rect(200f, 350f, 200f, 40f), true, "UseRotateX");
            Gui.Label(new Rect(200f, 400f, 200f, 40f), "speedx: 20");
            Gui.TextField(new Rect(300f, 400f, 200f, 40f), "20");
            Gui.HorizontalSlider(new Rect(520f, 400f, 200f, 40f), 20f, 0f, 100f);
        }
    }
}
