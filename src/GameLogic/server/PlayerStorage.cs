using System.Globalization;
using GameLogic.Server;

[assembly: SavedTypes(
    typeof(SerializerDic<long, LocatType>), typeof(LocatType),
    typeof(SerializerDic<long, ServerAssistManager.AssistInfo>), typeof(ServerAssistManager.AssistInfo),
    typeof(ServerUsedSkillGroupStorage), typeof(ServerUsedSkill))]

namespace GameLogic.Server;

/// <summary>Finds what is saved on this device for one player.</summary>
internal static class PlayerStorage
{
    /// <summary>The storage with this name; a new one when nothing usable is saved. It gets a file with its first change.</summary>
    public static T Load<T>(string name, long playerUid) where T : class, IStorage, new()
    {
        string fileName = FileUtils.GetStringMd5(name + playerUid.ToString(CultureInfo.InvariantCulture));
        return SaveManager.Ins.Load<T>(fileName) ?? new T { storagePath = fileName };
    }
}
