/*
 * Tests small interface helpers that do not depend on one another: swaying with the device,
 * sorting of renderers on a panel, the main camera, atlas and texture release, and the canvas
 * scaler. Each test starts its own host or stage and then sets what it needs, since configuration,
 * input and the managers behind Ins are reached statically.
 */
using System.Numerics;
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class WidgetTests
{
    // The device's acceleration to the side and away from the player, and the turns that come of it.
    [Theory]
    [InlineData("TRUE", 0.5f, 0f, 0f, 179.5f)]
    [InlineData("true", 0f, 1f, 10f, 180f)]
    [InlineData("false", 0.5f, 1f, 0f, 0f)]
    public void Things_sway_with_the_device_where_operators_want_it(string setting, float x, float y, float pitch, float yaw)
    {
        using HeadlessHost host = new();
        // The switch is read from configuration text whatever its case. When it is off, the tilt
        // is ignored and the figure keeps a turn of zero.
        Config.SetCustomInfoList($"<Resources><Resource ID='GYRO' Value='{setting}'/><Channel><Property/></Channel></Resources>");
        SceneObject figure = new("figure");
        figure.AddComponent<GyroControl>().speedx = 20f;
        Input.Acceleration = new Vector3(x, y, 0f);
        host.Run(3f);
        Vector3 euler = figure.Transform.Euler;
        Assert.Equal((pitch, yaw, 0f), (MathF.Round(euler.X, 2), MathF.Round(euler.Y, 2), MathF.Round(euler.Z, 2)));
    }

    [Fact]
    public void Bodies_on_a_panel_take_one_place_among_its_canvases()
    {
        using Stage stage = new("""<MeshDeep name="Figure" strLayer="High" sortingOrder="12"><MeshRenderer name="a"/><Object name="b"><MeshRenderer name="c"/></Object></MeshDeep>""");
        MeshDeep figure = stage.Get<MeshDeep>("Figure");
        // One body is a direct child and the other sits below a plain object, so the panel has to
        // reach deeper than its own children.
        MeshRenderer[] bodies = [stage.Get<MeshRenderer>("Figure/a"), stage.Get<MeshRenderer>("Figure/b/c")];
        Assert.All(bodies, body => Assert.Equal(("High", 12), (body.SortingLayer, body.SortingOrder)));
        // Another depth counts with the next layer.
        figure.sortingOrder = 40;
        Assert.Equal(12, bodies[0].SortingOrder);
        figure.Layer = "Low";
        Assert.All(bodies, body => Assert.Equal(("Low", 40), (body.SortingLayer, body.SortingOrder)));
        Assert.Equal(0, figure.GetCurrentRendererQueue());
    }

    [Fact]
    public void The_cameras_are_found_anew_in_each_scene()
    {
        using HeadlessHost host = new();
        // Finding nothing must not be remembered, because the cameras are created only after this
        // first look.
        Assert.Null(CameraManager.Ins.mainCamera);
        Camera first = NewEye(), second = NewEye();
        CameraManager.Ins.SetMainActive(false);
        Assert.Equal((false, true), (first.SceneObject.ActiveSelf, second.SceneObject.ActiveSelf));
        // An inactive camera has to stay remembered here, or it could not be switched on again.
        CameraManager.Ins.SetMainActive(true);
        Assert.Same(first, CameraManager.Ins.mainCamera);
        // Once the remembered camera is destroyed, the next read searches again and finds the
        // second.
        EngineObject.DestroyNow(first.SceneObject);
        Assert.Same(second, CameraManager.Ins.mainCamera);
        second.SceneObject.SetActive(false);
        // Reset forgets the camera, and the new search passes over the inactive one.
        CameraManager.Ins.Reset();
        Assert.Null(CameraManager.Ins.mainCamera);

        static Camera NewEye() => new SceneObject("eye") { Tag = "MainCamera" }.AddComponent<Camera>();
    }

    [Fact]
    public void A_scene_gives_up_its_pictures()
    {
        using HeadlessHost host = new();
        AtlasManager atlases = AtlasManager.Ins;
        ImageAtlas common = atlases.GetAtlas("CommonUI")!;
        Texture dusk = atlases.GetTexture("Textures/Dusk")!;
        common.Permanent = true;
        // The permanent atlas survives this call while the texture leaves the asset system.
        atlases.ClearAtlasDic(false);
        Assert.Same(common, atlases.GetAtlas("CommonUI"));
        Assert.False(AssetSystem.Ins.ContainsAsset("Textures/Dusk"));
        common.Permanent = false;
        Assert.NotNull(atlases.GetTexture("Textures/Dusk"));
        // The reset works the other way round for textures: the reloaded one stays in the asset
        // system, and the atlas, no longer permanent, goes.
        atlases.ResetAtlasDic();
        Assert.True(AssetSystem.Ins.ContainsAsset("Textures/Dusk"));
        Assert.False(AssetSystem.Ins.ContainsAsset(ResourceDefine.UI_ATLAS_PATH + "CommonUI"));
        Assert.NotNull(dusk);
    }

    [Fact]
    public void No_side_of_the_reference_canvas_is_zero()
    {
        using HeadlessHost host = new();
        CCanvasScaler scaler = new SceneObject("Canvas", typeof(RectTransform), typeof(Canvas)).AddComponent<CCanvasScaler>();
        // A side of zero would make the scale a division by zero, so small values are pushed out
        // to 0.00001 with their sign kept: -0.000001 becomes -0.00001.
        scaler.referenceResolution = new Vector2(0f, 1080f);
        Assert.Equal(new Vector2(0.00001f, 1080f), scaler.referenceResolution);
        scaler.referenceResolution = new Vector2(-0.000001f, 720f);
        Assert.Equal(new Vector2(-0.00001f, 720f), scaler.referenceResolution);
    }
}
