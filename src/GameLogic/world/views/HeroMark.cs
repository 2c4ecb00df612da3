using System.Numerics;

namespace GameLogic.Client;

/// <summary>Lies on the floor below the hero as long as he lives, so that he is found in a crowd.</summary>
public class HeroMark : Component
{
    protected override void LateUpdate()
    {
        Player? hero = UnitManager.Ins.player;
        bool isSeen = hero != null && hero.SceneObject.ActiveInHierarchy && !hero.isDead;
        Transform.LocalScale = isSeen ? Vector3.One : Vector3.Zero;
        if (isSeen)
        {
            Transform.Position = hero!.Transform.Position;
        }
    }
}
