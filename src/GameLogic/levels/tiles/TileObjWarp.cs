namespace GameLogic.Client;

/// <summary>How a floor square looks. Squares borrow it while they are near the player, and each time it takes the look of the present level.</summary>
public class TileObjWarp : ObjectWarp
{
    private readonly Paving m_usual = new();
    private PavingRenderer? m_renderer;
    private SceneObject? m_plate;

    public override void Instance()
    {
        base.Instance();
        m_renderer = GetComponentInChildren<PavingRenderer>();
        m_plate = SceneObject.FindChild("Plate");
        if (m_renderer != null)
        {
            (m_usual.meshes, m_usual.material) = (m_renderer.Meshes, m_renderer.Material);
        }
    }

    public override void Allocate()
    {
        base.Allocate();
        if (m_renderer != null)
        {
            LevelLook? look = LevelLook.Current;
            Paving paving = (look == null ? null : look.pavings.Find(paving => paving.tile == m_renderer.Name)) ?? m_usual;
            (m_renderer.Meshes, m_renderer.Material) = (paving.meshes, paving.material);
        }
    }

    /// <summary>Lets the square show its plate, if it has one.</summary>
    public void ShowPlate(bool isShown)
    {
        if (m_plate != null)
        {
            m_plate.SetActive(isShown);
        }
    }
}
