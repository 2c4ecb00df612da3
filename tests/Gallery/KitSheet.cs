using System.Numerics;
using GameLogic.UI.Effects;
using GameLogic.UI.Kit;
using Velmora.BasicLib.Store;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The blocks that the game's screens are built of, in their states, and the lists.</summary>
internal sealed class KitSheet : Sheet
{
    private static readonly string[] s_qualities = ["Bag_Default", "Bag_Normal", "Bag_Magic", "Bag_Rare", "Bag_Unique"];

    protected override int Height => 1440;

    protected override void Draw()
    {
        Boxes();
        Skills();
        Tip();
        Lists();
    }

    private void Boxes()
    {
        string boxes = string.Concat(s_qualities.Select(static (quality, i) => $"""<ItemBox name="{quality}" rect="top-left 176x176 in {48 + i * 184},330"/>"""));
        string[] signs = ["Weapon", "Helmet", "Gloves", "Clothes", "Shoes", "Necklace"];
        string slots = string.Concat(signs.Select(static (sign, i) => $"""<EquipSlot name="{sign}" rect="top-left 144x144 in {48 + i * 152},620" sign="CommonUI/Sign{sign}"/>"""));
        SceneObject page = new Paper().Put($"""
            <Window title="Bag"/>
            <CloseButton name="btnClose"/>
            <TabBar rect="top *x96 in 84,186">
              <Tab text="All" group=".." toggleIndex="-1" isOn="true"/><Tab text="Weapons" group=".." toggleIndex="0"/><Tab text="药水" group=".." toggleIndex="1"/><Tab text="Skills" group=".." toggleIndex="2"/>
            </TabBar>
            <Object name="Page" rect="fill in 36,0">
              <Image rect="fill in 36,280,36,1000" sprite="CommonUI/Well"/>
              {boxes}{slots}
              <Label rect="top-left 900x48 in 48,540" content="What is worn"/>
              <Label rect="top-left 900x48 in 48,800" content="Numbers and texts with pictures"/>
              <ImageText name="price" rect="top-left 900x60 in 48,850" fontSize="42" color="#EFE3C8" content="&lt;sprite=CommonUI/Coin&gt; 12 400 for the &lt;color=#F0B93A&gt;Crown&lt;/color&gt;"/>
              <CPhotoImage name="photo" rect="top-left 400x200 in 48,960"/>
              <CPhotoImage name="photo2" rect="top-left 200x300 in 480,960"/>
              <Object name="Messages" rect="bottom 800x300 in 100"><Message name="m2"/><Message name="m1"/><Message name="m0"/></Object>
            </Object>
            """);
        Show(page, "Page/Bag_Default/Icon", "Props/Tablet");
        Show(page, "Page/Bag_Normal/Icon", "Skills/FireBall");
        Show(page, "Page/Bag_Magic/Icon", "Equipment/Weapon2");
        Show(page, "Page/Bag_Rare/Icon", "Equipment/Clothes3");
        Show(page, "Page/Bag_Unique/Icon", "Equipment/Necklace3");
        Show(page, "Page/Weapon/Icon", "Equipment/Weapon3");
        Show(page, "Page/Helmet/Icon", "Equipment/Helmet2");
        Show(page, "Page/Clothes/Icon", "Equipment/Clothes1");
        Show(page, "Page/photo", "Skills/FoxCall");
        Show(page, "Page/photo2", "Skills/FoxCall");
        foreach (string quality in s_qualities)
        {
            SceneObject box = page.FindChild("Page/" + quality)!;
            box.FindChild("Back")!.GetComponent<CImage>()!.ChangeSprite(quality);
            UGUIUtility.SetActive(box.FindChild("Frame")!.Transform, quality == "Bag_Normal");
            UGUIUtility.SetActive(box.FindChild("Layout")!.Transform, quality == "Bag_Normal");
        }
        CImage gem = page.FindChild("Page/Bag_Normal/Layout/star3")!.GetComponent<CImage>()!;
        gem.Color = Color.Hex("#00FFFF");
        UGUIUtility.SetActive(gem, true);
        for (int i = 0; i < 3; i++)
        {
            SystemTextItem message = page.FindChild($"Page/Messages/m{i}")!.GetComponent<SystemTextItem>()!;
            message.Init(VarStore.CreateVarStore().AddString(i == 0 ? "Your bag is full" : i == 1 ? "+120 gold" : "你的背包已满"));
            message.Index = i;
        }
        page.FindChild("Page/Weapon/bg")!.GetComponent<CImage>()!.ChangeSprite("Bag_Rare");
        page.FindChild("Page/Clothes/bg")!.GetComponent<CImage>()!.ChangeSprite("Bag_Normal");
        page.FindChild("Page/Helmet/bg")!.GetComponent<CImage>()!.ChangeSprite("Bag_Magic");
        Finish(page);
    }

    private void Skills()
    {
        SceneObject page = new Paper().Put("""
            <Window title="Skills"/>
            <CloseButton name="btnClose"/>
            <SkillBox name="Full" rect="top *x300 in 72,190" save="Save"/>
            <SkillBox name="Empty" rect="top *x300 in 72,506" save="保存"/>
            <SkillButton name="Ready" rect="top-left 168x168 in 84,860"/>
            <SkillButton name="Cooling" rect="top-left 168x168 in 284,860"/>
            <SkillButton name="Off" rect="top-left 168x168 in 484,860"/>
            <SkillButton name="Free" rect="top-left 168x168 in 684,860"/>
            <TouchJoystick name="Joystick" rect="bottom-left 340x340 in 84"><Image sprite="CommonUI/Well"/><Image name="Thumb" rect="150x150 at 60,40" sprite="CommonUI/Knob"/></TouchJoystick>
            <HoleImage name="Cover" rect="bottom-right 480x400 in 60" color="#06141AC0"/>
            """);
        Show(page, "Full/Box/Icon", "Skills/FireBall");
        Show(page, "Ready/Icon", "Skills/FrostFan");
        Show(page, "Cooling/Icon", "Skills/ThunderCall");
        Show(page, "Off/Icon", "Skills/FoxCall");
        Write(page, "Full/SkillName", "Fireball");
        Write(page, "Full/CoolTime", "Every 7.5 s");
        Write(page, "Full/Consume", "40 mana");
        Write(page, "Full/AssistTags", "Fire  Area  Projectile");
        page.FindChild("Full/CfgTime")!.GetComponent<CInputField>()!.text = "8";
        page.FindChild("Ready/Mask")!.GetComponent<CImage>()!.FillAmount = 0f;
        page.FindChild("Cooling/Mask")!.GetComponent<CImage>()!.FillAmount = 0.65f;
        page.FindChild("Cooling/Time")!.GetComponent<CTextMesh>()!.text = "4.8s";
        page.FindChild("Off/Mask")!.GetComponent<CImage>()!.FillAmount = 0f;
        page.FindChild("Off")!.GetComponent<CButton>()!.Interactable = false;
        page.FindChild("Cover")!.GetComponent<HoleImage>()!.SetHole(new Vector2(60f, 20f), 120f);
        Finish(page);
    }

    private void Tip()
    {
        SceneObject page = new Paper().Put("""
            <Window title="Behind the tip"/>
            <Backdrop name="btnMask"/>
            <Object name="EquipTip" rect="840x1000">
              <TipCard name="background"/>
              <CImage name="Box" rect="top-left 200x200 in 48" sprite="CommonUI/Bag_Rare"><CRawImage name="Icon" rect="fill in 18"/></CImage>
              <Heading name="Name" rect="top *x64 in 280,56,48,0" fit="shrink" content="Crown of the Sun Disc"/>
              <Label name="Part" rect="top *x48 in 280,124" content="Helmet"/>
              <Label rect="top *x48 in 280,178" content="Level 12"/>
            </Object>
            """);
        page.FindChild("EquipTip/background/quality")!.GetComponent<CImage>()!.ChangeSprite("Equip_Rare");
        Show(page, "EquipTip/Box/Icon", "Equipment/Helmet3");
        Finish(page);
    }

    private void Lists()
    {
        SceneObject page = new Paper().Put("""
            <Window title="Ten thousand rows"/>
            <CloseButton name="btnClose"/>
            <LoopList name="LoopScroll Rect" rect="fill in 72,190,72,560">
              <Image name="back" sprite="CommonUI/Row"/>
              <CText name="Text" rect="fill in 36,20" fontSize="34" color="#EFE3C8"/>
            </LoopList>
            <LoopStrip name="Strip" rect="bottom *x120 in 72,420" row="120"><Image name="back" sprite="CommonUI/Bag_Magic"/><CText name="Text" alignment="center" fontSize="34" color="#EFE3C8"/></LoopStrip>
            <LoopGrid name="Grid" rect="bottom *x330 in 72,72" cell="140" columns="5"><Image name="back" sprite="CommonUI/Bag_Normal"/><CText name="Text" alignment="center" fontSize="34" color="#EFE3C8"/></LoopGrid>
            """);
        foreach (SharpLoopScrollRect list in page.GetComponentsInChildren<SharpLoopScrollRect>())
        {
            list.SetCellClass<Row>();
            list.SetObjectsToFill(Enumerable.Range(1, 10_000).ToList());
            list.RefreshCells(true);
        }
        Run(0.2f);
        Shoot();
        foreach (SharpLoopScrollRect list in page.GetComponentsInChildren<SharpLoopScrollRect>())
        {
            list.NormalizedPosition = new Vector2(0.5f);
        }
        Finish(page);
    }

    private void Finish(SceneObject page)
    {
        Run(0.4f);
        Shoot();
        EngineObject.DestroyNow(page.Transform.Parent!.SceneObject);
    }

    private static void Write(SceneObject page, string path, string text) => page.FindChild(path)!.GetComponent<CText>()!.text = text;

    private static void Show(SceneObject page, string path, string picture) =>
        page.FindChild(path)!.GetComponent<CRawImage>()!.Texture = Resources.Load<Texture>("Textures/" + picture);

    internal sealed class Row : SharpScrollCell
    {
        private const string Words = "Once the ruins were a city, and this row tells as much of it as its number wants.";

        public override void SetData(object? data)
        {
            base.SetData(data);
            int number = (int)data!;
            CText text = GetChild<CText>("Text")!;
            bool isLong = text.Alignment == Align.Left;
            text.text = isLong ? $"Row {number}. {Words[..(number * 53 % Words.Length)]}" : $"{number}";
            if (isLong)
            {
                ((RectTransform)Transform).Size = new Vector2(0f, text.PreferredHeight + 40f);
            }
        }
    }
}
