namespace GameLogic.Client;

/// <summary>A monster's figure.</summary>
public class MonsterWarp : CreatureWarp
{
    private const float FADE_SECONDS = 0.5f;

    private readonly List<Renderer> m_renderers = [];
    private readonly List<Tween> m_fades = [];

    public Monster monster { get; private set; } = null!;

    public override DynamicUnit unit => monster;

    public override void Instance()
    {
        monster = SceneObject.AddComponent<Monster>();
        SceneObject.GetComponentsInChildren(m_renderers, includeInactive: true);
        base.Instance();
    }

    public override void Allocate()
    {
        base.Allocate();
        monster.Play();
    }

    public override void Recycle()
    {
        EndFades();
        monster.Pause();
        base.Recycle();
    }

    /// <summary>Lets the monster dig itself out of the sand while it fades in, with its eyes on the hero.</summary>
    public void Show()
    {
        EndFades();
        foreach (Renderer renderer in m_renderers)
        {
            Material? shared = renderer.Material;
            if (shared == null || !shared.Has("_Color"))
            {
                continue;
            }
            Material own = renderer.OwnMaterial!;
            MaterialExtension.ToFadeMode(own);
            own.Color = own.Color.WithAlpha(0f);
            // With the shared material, equal monsters are batched again.
            m_fades.Add(own.AlphaTo(1f, FADE_SECONDS).OwnedBy(renderer).OnComplete(() => renderer.Material = shared));
        }
        Player? hero = UnitManager.Ins.player;
        if (hero != null)
        {
            BehaviorUtils.LookAt(Transform, hero.Transform.Position);
        }
        monster.PlayAnimation("birth");
    }

    private void EndFades()
    {
        foreach (Tween fade in m_fades)
        {
            fade.Kill(complete: true);
        }
        m_fades.Clear();
    }
}
