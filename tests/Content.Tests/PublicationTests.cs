using System.Xml.Linq;
using Velmora.BasicLib.Utils;
using Velmora.Content.Publish;

namespace Velmora.Content.Tests;

public class PublicationTests
{
    [Fact]
    public void The_list_names_every_asset_but_those_of_the_launch()
    {
        using Workshop shop = new();
        shop.Write("local/Config/Build.txt", "ListKey=0123456789a\nListVector=a9876543210\n");
        shop.Write("scenes/Fight.xml", "<Scene/>");
        shop.Write("scenes/Fight2.xml", "<Scene/>");
        shop.Write("shaders/ShaderVariants.xml", "<Variants/>");
        shop.Write("scripts/Global/Global.lua", "");
        shop.Write("texts/China/UiString.txt", "a=1\n");
        shop.Write("texts/China/Filter.txt", "a\n");
        shop.Build();
        string target = Path.Combine(shop.Sources, "published");
        Directory.CreateDirectory(target);
        File.WriteAllText(Path.Combine(target, "old.velpack"), "");
        Publication.Write(shop.Packaged, 12, target);

        XElement list = XElement.Parse(EncryptUtil.UnAesStr(File.ReadAllText(Path.Combine(target, "ResourceInfoList.bytes")), "0123456789a", "a9876543210"));
        Assert.Equal("12", list.Attribute("Version")!.Value);
        Assert.Equal(
            [
                "Assets/Resources/Config/Lua/Global/Global.lua.txt in resources/config/lua/global.velpack",
                "Assets/Resources/Languages/China/Language/Filter.txt in resources/languages/china/language.velpack",
                "Assets/Resources/Languages/China/Language/UiString.txt in resources/languages/china/language.velpack",
                "Assets/Resources/Scenes/Fight.scene in resources/scenes/fight.velpack",
                "Assets/Resources/Scenes/Fight2.scene in resources/scenes/fight2.velpack",
                "Assets/Resources/Shaders/ShaderVariants.variants in resources/shader.velpack",
            ],
            list.Elements("Assets").Select(line => $"{line.Attribute("Asset")!.Value} in {line.Attribute("BName")!.Value}").Order(StringComparer.Ordinal));
        Assert.Equal(7, Directory.GetFiles(target, "*", SearchOption.AllDirectories).Length);
    }
}
