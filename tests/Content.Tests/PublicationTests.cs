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

    [Fact]
    public async Task Of_several_who_publish_the_same_at_once_one_makes_the_version()
    {
        using Workshop shop = new();
        shop.Write("local/Config/Build.txt", "ListKey=0123456789a\nListVector=a9876543210\n");
        shop.Write("local/Config/Version.txt", "1.0.0|100|1.0.0|1");
        shop.Write("tables/Item.csv", "id\n1\n");
        shop.Build();
        string published = Path.Combine(shop.Sources, "update");
        using SigningKey key = new(Path.Combine(shop.Sources, "update.pem"), published);
        Version?[] made = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => Task.Run(() => new PublishedVersions(published, key).Publish(shop.Packaged))));
        Assert.Equal([new Version(1, 0, 1)], made.OfType<Version>());
    }

    [Theory]
    [InlineData("")]
    [InlineData("1.0.0|100|1.0.0")]
    [InlineData("new|100|1.0.0|1")]
    [InlineData("1.0.0|100|1.0.0|l")]
    public void A_version_that_cannot_be_read_is_named_with_its_source_and_line(string version)
    {
        using Workshop shop = new();
        shop.Write("local/Config/Version.txt", version);
        shop.Build();
        Assert.StartsWith("content/local/Config/Version.txt(1): it must be like ", Assert.Throws<InvalidDataException>(() => ProgramVersion.Read(shop.Packaged)).Message);
    }

    [Fact]
    public void The_key_of_published_versions_is_never_replaced()
    {
        using Workshop shop = new();
        string file = Path.Combine(shop.Sources, "update.pem"), published = Path.Combine(shop.Sources, "update");
        string publicHalf;
        using (SigningKey key = new(file, published))
        {
            publicHalf = key.PublicHalf;
        }
        string whole = File.ReadAllText(file);
        Directory.CreateDirectory(published);
        foreach (string damaged in (string[])["", whole[..100], publicHalf])
        {
            File.WriteAllText(file, damaged);
            AssertRefused("is damaged. Put a copy back");
            Assert.Equal(damaged, File.ReadAllText(file));
        }
        File.Delete(file);
        AssertRefused("is missing. Put a copy back");
        Assert.False(File.Exists(file));
        File.WriteAllText(file, whole);
        using SigningKey same = new(file, published);
        Assert.Equal(publicHalf, same.PublicHalf);

        void AssertRefused(string reason) => Assert.Contains(reason, Assert.Throws<InvalidDataException>(() => new SigningKey(file, published)).Message);
    }
}
