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
        // Who comes from the town still has the loading screen before him, and the camera is off.
        API.Camera.mainCamera!.Background = chosen.GetComponentInChildren<Atmosphere>()!.Fog;
        // It could not reach the light and the effects of a look that was switched off.
        API.Setting.SetSceneQuality();
    }
}
