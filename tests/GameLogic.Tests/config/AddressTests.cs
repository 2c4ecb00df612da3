using Launch;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class AddressTests
{
    [Fact]
    public void The_build_chooses_its_server_and_keeps_it()
    {
        using HeadlessHost host = new();
        Config.InstallationVersion = "3";
        Config.SetUpdaterAddress(new TextAsset("""
            <Addresses>
              <Address ID="Out_China" Name="first" DomainAddr="a.b/c" IPAddr="1.2.3.4"/>
              <Address ID="Out_China" Name="second" DomainAddr="x" IPAddr="x"/>
              <Address ID="Out_China_Http" DomainAddr="d" IPAddr="http://&amp;quot;h&amp;quot;"/>
              <Address ID="Qa_China" DomainAddr="qa"/>
            </Addresses>
            """));
        Assert.Equal("", Config.GetResServerPath(true));
        Config.GameAddress address = Config.GetUpdaterAddress()!;
        Assert.Equal(("Out_China", "first", "a.b/c/3", "1.2.3.4/3"), (address.strID, address.strName, address.strDomainAddress, address.strIPAddress));
        Assert.Equal(("Out_China", "http://\"h\""), (Config.AddressId, Config.HttpServerAddress));
        LaunchInfo.SetAdressID("Qa_China");
        Assert.Same(address, Config.GetUpdaterAddress());
        Assert.Equal(("a.b/c/3", "1.2.3.4/3"), (LaunchInfo.GetResServerPath(true), Config.GetResServerPath(false)));
    }

    [Fact]
    public void The_platform_and_the_build_name_the_address()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Resources.Give("Local/Config/Build", new TextAsset("Kind=Qa\r\nArea=Area_Korea\r\n"));
        Config.SetUpdaterAddress(new TextAsset("""<Addresses><Address ID="Dev_China" DomainAddr="dev"/></Addresses>"""));
        Assert.Null(Config.GetUpdaterAddress());
        Assert.Equal(["Info: AddressId = Qa_Korea", "Warning: Config::GetUpdaterAddress Local/Config/Login has no address with the ID Qa_Korea"], log.Take());
        LaunchInfo.SetAdressID("Dev_China");
        Assert.Equal("dev/", Config.GetUpdaterAddress()!.strDomainAddress);
    }

    [Theory]
    [InlineData("<Addresses>\n<Address ID=\"A\"/>\n<Address Name=\"B\"/></Addresses>", "<Address> has no ID. Line 3.")]
    [InlineData("<Addresses>\n<Address ID=\"Http\"/>\n<Address ID=\"Http\"/></Addresses>", "There are two addresses Http. Line 3.")]
    [InlineData("<Addresses/>", "There is no <Address> in <Addresses>.")]
    [InlineData("<Addresses>\n<Address", "Line 2, position")]
    [InlineData("<!DOCTYPE x [<!ENTITY y SYSTEM \"file:///etc/passwd\">]><Addresses/>", "DTD is prohibited")]
    public void A_damaged_list_is_told_with_the_place(string text, string fault)
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Config.SetUpdaterAddress(new TextAsset(text));
        string line = Assert.Single(log.Take());
        Assert.StartsWith("Error: Config::SetUpdaterAddress --> Local/Config/Login: ", line);
        Assert.Contains(fault, line);
        Assert.Null(Config.GetUpdaterAddress());
        Assert.Equal("", Config.HttpServerAddress);
    }

    [Theory]
    [InlineData("x AdressBegin Qa_China AdressEnd", "Qa_China")]
    [InlineData("AdressBegin AdressEnd", null)]
    [InlineData("AdressEnd Qa_China AdressBegin", null)]
    [InlineData("", null)]
    public void Arguments_may_name_an_address(string arguments, string? expected) =>
        Assert.Equal(expected, Config.GetAdressId(arguments.Split(' '), out string id) ? id : null);

    [Theory]
    [InlineData("Cannot connect to host (404)", "CantConnectToHost")]
    [InlineData("status 1404", "HTTPError_404")]
    [InlineData("502 Bad Gateway", "HTTPError_502")]
    [InlineData("418", "CustomInfoError")]
    [InlineData("", "CustomInfoError")]
    public void Failed_connections_have_words_of_their_own(string error, string key)
    {
        using HeadlessHost host = new();
        LaunchInfo.SetWordsInfo($"{key}=told");
        Assert.Equal("told", Config.GetNetErrorPromp(error));
    }
}
