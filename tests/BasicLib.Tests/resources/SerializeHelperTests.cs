using System.Text;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class SerializeHelperTests
{
    private const string Key = "0123456789a";

    public class Choice
    {
        public int Number;
        public string? Name { get; set; }
    }

    [Fact]
    public void Objects_are_kept_as_json_and_as_xml()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        string path = $"{Folders.Persistent}/choice";
        Choice choice = new() { Number = 7, Name = "柳" };

        Assert.True(SerializeHelper.SerializeJson(path, choice));
        Check(SerializeHelper.DeserializeJson<Choice>(path));
        Check(SerializeHelper.DeserializeJson<Choice>(File.OpenRead(path)));

        Assert.True(SerializeHelper.SerializeJson(path, choice, Key, Key));
        Assert.DoesNotContain("Number", File.ReadAllText(path));
        Check(SerializeHelper.DeserializeJson<Choice>(path, Key, Key));
        Check(SerializeHelper.DeserializeJson<Choice>(File.OpenRead(path), Key, Key));
        Assert.Empty(log.Take());

        Assert.Null(SerializeHelper.DeserializeJson<Choice>(path));
        Assert.Null(SerializeHelper.DeserializeJson<Choice>(new MemoryStream(Encoding.UTF8.GetBytes("no json"))));
        Assert.Contains("JsonException", Assert.Single(log.Take()));

        Assert.True(SerializeHelper.SerializeXML(path, choice));
        Check(SerializeHelper.DeserializeXML<Choice>(path));
        // What cannot be written leaves the old file as it is.
        Assert.ThrowsAny<Exception>(() => SerializeHelper.SerializeXML(path, new Dictionary<int, int>()));
        Assert.False(SerializeHelper.SerializeJson(path, new Func<int>(() => 1)));
        Check(SerializeHelper.DeserializeXML<Choice>(path));

        Assert.False(SerializeHelper.SerializeJson("", choice));
        Assert.Null(SerializeHelper.DeserializeJson<Choice>($"{Folders.Persistent}/nothing"));
        Assert.Throws<FileNotFoundException>(() => SerializeHelper.DeserializeXML<Choice>($"{Folders.Persistent}/nothing"));

        static void Check(Choice? loaded) => Assert.Equal((7, "柳"), (loaded?.Number, loaded?.Name));
    }
}
