namespace GameLogic.UI;

/// <summary>What figures on panels and in the world have in common. Each creator leaves those of the other alone.</summary>
public abstract class BaseSpineCreator : ISpineCreator
{
    /// <summary>The track on which the creator lets figures move; scripts may use the others.</summary>
    private const int TRACK = 0;

    protected CreatSpineDataHandler? GetSpineDataAsset;
    protected CreatSpineGameObjectHandler? CreatObject;

    public virtual void Init(CreatSpineDataHandler creatSpine, CreatSpineGameObjectHandler creatObject) => (GetSpineDataAsset, CreatObject) = (creatSpine, creatObject);

    public virtual Component? CreatSpine(string assetPath, string matPath, string animationName, bool loop)
    {
        SceneObject? figure = CreatObject?.Invoke(assetPath);
        if (figure == null)
        {
            LogUtils.Error(GetType().Name, "::CreatSpine there is no object for ", assetPath);
            return null;
        }
        Component stage = AddStage(figure);
        Dress(stage, assetPath, matPath, animationName, loop);
        return stage;
    }

    public virtual bool ChangeDataAsset(Component? component, string OldassetPath, string OldMatPath, string CurassetPath, string CurMatPath, string CuranimationName, bool loop)
    {
        if (StageOf(component) is not { } stage)
        {
            return false;
        }
        stage.Puppet = null;
        Dress(component!, CurassetPath, CurMatPath, CuranimationName, loop);
        return true;
    }

    public virtual bool PlayAnimation(Component? component, string animationName, bool loop)
    {
        StageOf(component)?.Motion?.Play(TRACK, animationName, loop);
        return StageOf(component) is not null;
    }

    public virtual bool StopAnimation(Component? component)
    {
        StageOf(component)?.Motion?.Stop(TRACK);
        return StageOf(component) is not null;
    }

    public virtual void DestroySpine(Component? component, string assetPath, string matPath)
    {
        if (StageOf(component) is { } stage)
        {
            stage.Puppet = null;
            EngineObject.Destroy(component!.SceneObject);
        }
    }

    public virtual void Destroy() => (GetSpineDataAsset, CreatObject) = (null, null);

    protected abstract Component AddStage(SceneObject figure);

    /// <summary>The component as what shows a puppet; null when it belongs to the other creator or is gone.</summary>
    protected abstract IPuppetStage? StageOf(Component? component);

    /// <summary>Takes over the look of a puppet, where there is one.</summary>
    protected virtual void SetLook(Component stage, Material look)
    {
    }

    private void Dress(Component stage, string assetPath, string matPath, string animationName, bool loop)
    {
        SpineData? data = GetSpineDataAsset?.Invoke(assetPath, matPath);
        if (data is null || data.dataAsset == null)
        {
            return;
        }
        StageOf(stage)!.Puppet = data.dataAsset;
        if (data.material != null)
        {
            SetLook(stage, data.material);
        }
        PlayAnimation(stage, animationName, loop);
    }
}

/// <summary>Makes flat figures that stand in the world.</summary>
public class SpineCreator : BaseSpineCreator
{
    protected override Component AddStage(SceneObject figure) => figure.AddComponent<PuppetRenderer>();

    protected override IPuppetStage? StageOf(Component? component) => component == null ? null : component as PuppetRenderer;
}

/// <summary>Makes flat figures that stand on panels.</summary>
public class UISpineCreator : BaseSpineCreator
{
    /// <inheritdoc cref="ISpineCreator.CreatSpine"/>
    /// <returns>Null when anything fails on the way, the script's own functions included.</returns>
    public override Component? CreatSpine(string assetPath, string matPath, string animationName, bool loop)
    {
        try
        {
            return base.CreatSpine(assetPath, matPath, animationName, loop);
        }
        catch (Exception failure)
        {
            LogUtils.Error("UISpineCreator::CreatSpine exception => ", failure.Message);
            return null;
        }
    }

    protected override Component AddStage(SceneObject figure) => figure.AddComponent<PuppetGraphic>();

    protected override IPuppetStage? StageOf(Component? component) => component == null ? null : component as PuppetGraphic;

    protected override void SetLook(Component stage, Material look) => ((PuppetGraphic)stage).Material = look;
}
