namespace GameLogic.Client;

/// <summary>Lets each level look like its region. All looks lie below this object, and one of them is active.</summary>
public class LevelLooks : Component
{
    /// <summary>Shows the look of a level. Floor squares take it when they come into view, so the old floor should be gone by now.</summary>
    public void Show(FightMapType mapType, int level)
    {
        string boss = API.Serializer.GetSerializer<GameLevelConfigSerializer>()!.GetNextBoss((int)mapType, level);
        List<LevelLook> looks = SceneObject.GetComponentsInChildren<LevelLook>(includeInactive: true);
        LevelLook? chosen = looks.MaxBy(look => look.levels.Contains(level) ? 2 : look.IsRegionOf(boss) ? 1 : 0);
        if (chosen == null || chosen == LevelLook.Current)
        {
            return;
        }
        looks.ForEach(look => look.SceneObject.SetActive(look == chosen));
        // Not <c>Camera.Main</c>: the loading screen may still have switched the camera off.
        API.Camera.mainCamera!.Background = chosen.GetComponentInChildren<Atmosphere>()!.Fog;
        // Once more for each look: the settings have not reached the lights and effects of inactive ones.
        API.Setting.SetSceneQuality();
    }
}
