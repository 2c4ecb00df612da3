using System.Formats.Nrbf;
using System.Text;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class SaveFileTests
{
    /// <summary>Saves of this device as the runtime's own serializer wrote them: bindings of 7 and 8, places of 5 and 6.</summary>
    private const string OldBindings = """
        AAEAAAD/////AQAAAAAAAAAMAgAAAD9CYXNpY0xpYiwgVmVyc2lvbj0xLjAuMC4wLCBDdWx0dXJlPW5ldXRyYWwsIFB1YmxpY0tleVRva2VuPW51bGwFAQAAACJWZWxtb3JhLkJhc2ljTGliLlV0aW
        xzLlN0b3JhZ2VXYXJwAgAAAA9zdG9yYWdlVW5pcXVlSWQHc3RvcmFnZQEE5QFWZWxtb3JhLkJhc2ljTGliLlV0aWxzLlNlcmlhbGl6ZXJEaWNgMltbU3lzdGVtLkludDY0LCBtc2NvcmxpYiwgVmVy
        c2lvbj00LjAuMC4wLCBDdWx0dXJlPW5ldXRyYWwsIFB1YmxpY0tleVRva2VuPWI3N2E1YzU2MTkzNGUwODldLFtWZWxtb3JhLkJhc2ljTGliLlRlc3RzLkJpbmRpbmcsIEJhc2ljTGliLCBWZXJzaW
        9uPTEuMC4wLjAsIEN1bHR1cmU9bmV1dHJhbCwgUHVibGljS2V5VG9rZW49bnVsbF1dAgAAAAIAAAAGAwAAAAdteS1zb2ZhCQQAAAAFBAAAAOUBVmVsbW9yYS5CYXNpY0xpYi5VdGlscy5TZXJpYWxp
        emVyRGljYDJbW1N5c3RlbS5JbnQ2NCwgbXNjb3JsaWIsIFZlcnNpb249NC4wLjAuMCwgQ3VsdHVyZT1uZXV0cmFsLCBQdWJsaWNLZXlUb2tlbj1iNzdhNWM1NjE5MzRlMDg5XSxbVmVsbW9yYS5CYX
        NpY0xpYi5UZXN0cy5CaW5kaW5nLCBCYXNpY0xpYiwgVmVyc2lvbj0xLjAuMC4wLCBDdWx0dXJlPW5ldXRyYWwsIFB1YmxpY0tleVRva2VuPW51bGxdXQUAAAAOU2VyaWFsaXplckRpY2MPU2VyaWFs
        aXplckRpY2swD1NlcmlhbGl6ZXJEaWN2MA9TZXJpYWxpemVyRGljazEPU2VyaWFsaXplckRpY3YxAAAEAAQICR5WZWxtb3JhLkJhc2ljTGliLlRlc3RzLkJpbmRpbmcCAAAACR5WZWxtb3JhLkJhc2
        ljTGliLlRlc3RzLkJpbmRpbmcCAAAAAgAAAAIAAAAHAAAAAAAAAAkFAAAACAAAAAAAAAAJBgAAAAUFAAAAHlZlbG1vcmEuQmFzaWNMaWIuVGVzdHMuQmluZGluZwMAAAAMbWFpblNraWxsVUlEBWlu
        ZGV4BG5vdGUAAAEJCAIAAABGAAAAAAAAAAEAAAAGBwAAAAFhAQYAAAAFAAAAUAAAAAAAAAACAAAACgs=
        """;

    private const string OldPlaces = """
        AAEAAAD/////AQAAAAAAAAAMAgAAAD9CYXNpY0xpYiwgVmVyc2lvbj0xLjAuMC4wLCBDdWx0dXJlPW5ldXRyYWwsIFB1YmxpY0tleVRva2VuPW51bGwFAQAAACJWZWxtb3JhLkJhc2ljTGliLlV0aW
        xzLlN0b3JhZ2VXYXJwAgAAAA9zdG9yYWdlVW5pcXVlSWQHc3RvcmFnZQEE4wFWZWxtb3JhLkJhc2ljTGliLlV0aWxzLlNlcmlhbGl6ZXJEaWNgMltbU3lzdGVtLkludDY0LCBtc2NvcmxpYiwgVmVy
        c2lvbj00LjAuMC4wLCBDdWx0dXJlPW5ldXRyYWwsIFB1YmxpY0tleVRva2VuPWI3N2E1YzU2MTkzNGUwODldLFtWZWxtb3JhLkJhc2ljTGliLlRlc3RzLlBsYWNlLCBCYXNpY0xpYiwgVmVyc2lvbj
        0xLjAuMC4wLCBDdWx0dXJlPW5ldXRyYWwsIFB1YmxpY0tleVRva2VuPW51bGxdXQIAAAACAAAABgMAAAAHbXktc29mYQkEAAAABQQAAADjAVZlbG1vcmEuQmFzaWNMaWIuVXRpbHMuU2VyaWFsaXpl
        ckRpY2AyW1tTeXN0ZW0uSW50NjQsIG1zY29ybGliLCBWZXJzaW9uPTQuMC4wLjAsIEN1bHR1cmU9bmV1dHJhbCwgUHVibGljS2V5VG9rZW49Yjc3YTVjNTYxOTM0ZTA4OV0sW1ZlbG1vcmEuQmFzaW
        NMaWIuVGVzdHMuUGxhY2UsIEJhc2ljTGliLCBWZXJzaW9uPTEuMC4wLjAsIEN1bHR1cmU9bmV1dHJhbCwgUHVibGljS2V5VG9rZW49bnVsbF1dBQAAAA5TZXJpYWxpemVyRGljYw9TZXJpYWxpemVy
        RGljazAPU2VyaWFsaXplckRpY3YwD1NlcmlhbGl6ZXJEaWNrMQ9TZXJpYWxpemVyRGljdjEAAAQABAgJHFZlbG1vcmEuQmFzaWNMaWIuVGVzdHMuUGxhY2UCAAAACRxWZWxtb3JhLkJhc2ljTGliLl
        Rlc3RzLlBsYWNlAgAAAAIAAAACAAAABQAAAAAAAAAF+////xxWZWxtb3JhLkJhc2ljTGliLlRlc3RzLlBsYWNlAQAAAAd2YWx1ZV9fAAgCAAAAAgAAAAYAAAAAAAAAAfr////7////AQAAAAs=
        """;

    [Fact]
    public void A_storage_comes_back_as_it_was()
    {
        using SavingGame game = new();
        Belt belt = new(new Belt.Pouch { Name = "left", Weight = 0.5f, Coins = [1, 2, 3] }, null, new Belt.Pouch());
        Belt.Pouch?[] pouches = SavingGame.Reload(belt).Pouches;
        Assert.Equal(("left", 0.5f, 3), (pouches[0]!.Name, pouches[0]!.Weight, pouches[0]!.Coins.Count));
        Assert.Null(pouches[1]);
        Assert.Equal((null, 0f, 0), (pouches[2]!.Name, pouches[2]!.Weight, pouches[2]!.Coins.Count));

        SerializerDic<long, Place> places = SavingGame.Reload(new SerializerDic<long, Place> { [-5] = Place.Bag, [long.MaxValue] = Place.Use });
        Assert.Equal([new(-5, Place.Bag), new(long.MaxValue, Place.Use)], places);
        Assert.Equal(("save", false), (places.storagePath, places.GetIsDataDirty()));
        Assert.Empty(SavingGame.Reload(new SerializerDic<long, Place>()));

        Binding shared = new() { mainSkillUID = 7, index = 1 };
        SerializerDic<long, Binding> bindings = SavingGame.Reload(new SerializerDic<long, Binding> { [1] = shared, [2] = shared, [3] = new() { note = "阿" } });
        Assert.Same(bindings[1], bindings[2]);
        Assert.Equal((7, 1, null), (bindings[1].mainSkillUID, bindings[1].index, bindings[1].note));
        Assert.Equal("阿", bindings[3].note);
    }

    [Fact]
    public void The_file_names_what_the_format_wants()
    {
        using SavingGame game = new();
        SerializerDic<long, Place> places = [];
        for (int i = 0; i <= 10; i++)
        {
            places[i] = Place.Use;
        }
        SavingGame.Reload(places);
        using FileStream file = File.OpenRead(SavingGame.PathOf("save"));
        ClassRecord root = NrbfDecoder.DecodeClassRecord(file);
        Assert.Equal("Velmora.BasicLib.Utils.StorageWarp, BasicLib, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null", root.TypeName.AssemblyQualifiedName);
        Assert.Equal(["storageUniqueId", "storage"], root.MemberNames);
        Assert.Equal(SavingGame.DeviceId, root.GetString("storageUniqueId"));
        ClassRecord storage = root.GetClassRecord("storage")!;
        Assert.StartsWith("Velmora.BasicLib.Utils.SerializerDic`2[[System.Int64, ", storage.TypeName.FullName);
        Assert.Equal(["SerializerDicc", "SerializerDick0", "SerializerDicv0", "SerializerDick1"], storage.MemberNames.Take(4));
        Assert.Equal("SerializerDicv10", storage.MemberNames.Last());
        Assert.Equal((11, 10L), (storage.GetInt32("SerializerDicc"), storage.GetInt64("SerializerDick10")));
    }

    [Fact]
    public void Files_of_the_runtimes_own_serializer_are_read()
    {
        using SavingGame game = new();
        File.WriteAllBytes(SavingGame.PathOf("bindings"), Convert.FromBase64String(OldBindings));
        File.WriteAllBytes(SavingGame.PathOf("places"), Convert.FromBase64String(OldPlaces));
        SerializerDic<long, Binding> bindings = SaveManager.Ins.Load<SerializerDic<long, Binding>>("bindings")!;
        Assert.Equal(["7: 70 1 a", "8: 80 2 "], bindings.Select(pair => $"{pair.Key}: {pair.Value.mainSkillUID} {pair.Value.index} {pair.Value.note}"));
        Assert.Equal([new(5, Place.Bag), new(6, Place.Use)], SaveManager.Ins.Load<SerializerDic<long, Place>>("places")!);
    }

    [Fact]
    public void What_no_storage_holds_is_neither_written_nor_made()
    {
        using SavingGame game = new();
        Assert.Null(SavingGame.Reload(new SerializerDic<long, DayOfWeek> { [1] = DayOfWeek.Friday }));
        Assert.Contains("DayOfWeek]' is none of the types that save files may hold", game.Log.Take()[0]);

        SavingGame.Reload(new SerializerDic<long, Place> { [1] = Place.Use });
        string text = Encoding.Latin1.GetString(File.ReadAllBytes(SavingGame.PathOf("save"))).Replace("Tests.Place", "Tests.Stage");
        File.WriteAllBytes(SavingGame.PathOf("save"), Encoding.Latin1.GetBytes(text));
        game.Log.Take();
        Assert.Null(SaveManager.Ins.Load<SerializerDic<long, Place>>("save"));
        Assert.Contains("is none of the types that save files may hold", game.Log.Take()[0]);
    }
}
