namespace GameLogic.Client;

public static class WarpExtensions
{
    /// <summary>Gives a view back. Pools end with every scene; the views of those that have ended go, too.</summary>
    public static void Return(this ObjectWarp? view)
    {
        if (view == null || view.invalid)
        {
            return;
        }
        if (API.Pool.Has(view.poolId))
        {
            API.Pool.Recycle(view);
        }
        else
        {
            // It stays until the end of the frame, and its tree must not go on without what its unit has given back.
            view.SceneObject.SetActive(false);
            view.Destroy();
        }
    }
}
