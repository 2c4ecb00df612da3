using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class SurroundingsTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0f, 0f, 0f, 3f, 5f)]
    [InlineData(0f, 30f, 0f, 3f, 45f)]
    [InlineData(-600f, 1000f, 0f, -597f, 1005f)]
    // Turned round, it sees what lies on the other side.
    [InlineData(0f, -10f, 180f, 3f, -35f)]
    public void Scenery_comes_along_by_whole_rooms(float x, float z, float turn, float seenX, float seenZ)
    {
        SceneObject scenery = SceneObject.Instantiate(Importers.Template("Dusk", """
            <Object><Surroundings room="20,40" ahead="0,10"/><Object name="Isle" position="3,-2,5"/></Object>
            """));
        Camera camera = new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Transform.SetPlace(new Vector3(x, 14f, z), Maths.Euler(47f, turn, 0f));
        _host.Step();
        Assert.Equal(new Vector3(seenX, -2f, seenZ), scenery.FindChild("Isle")!.Transform.Position);
    }
}
