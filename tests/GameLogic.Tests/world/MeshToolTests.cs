using System.Numerics;
using GameLogic.MeshTools;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class MeshToolTests
{
    [Theory]
    // Everything lies in one plane; the middle goes onto the neighbour that is nearest, of equal ones onto the first.
    [InlineData(0f, 1f, 0.001f, 1)]
    // The farther the middle sticks out, the dearer.
    [InlineData(1f, 1f, 0.4714f, 1)]
    [InlineData(1f, 2f, 0.2357f, 1)]
    public void A_corner_is_as_dear_as_the_surface_is_bent_there(float height, float size, float cost, int onto)
    {
        (List<Vertex> vertices, TriangleList faces) = Tent(height);
        (float[] costs, int[] collapses) = Compute(vertices, faces, [], 1f, size);
        Assert.Equal(onto, collapses[0]);
        Assert.Equal(cost, costs[0], 0.001f);
    }

    [Theory]
    [InlineData(0.5f, 0.001f)]
    [InlineData(2.5f, 2.5f)]
    public void The_rim_of_a_surface_counts_as_much_as_is_asked_for(float border, float curvature)
    {
        (List<Vertex> vertices, TriangleList faces) = Tent(0f);
        Assert.False(vertices[0].IsBorder());
        Assert.True(vertices[1].IsBorder());
        // Along the rim there is one face only; to the middle there are two, and that counts 1 at least.
        (float[] costs, int[] collapses) = Compute(vertices, faces, [], border, 1f);
        Assert.Equal(MathF.Sqrt(border > 1f ? 1f : 2f) * curvature, costs[1], 0.0001f);
        Assert.Equal(border > 1f ? 0 : 2, collapses[1]);
    }

    [Fact]
    public void Lonely_corners_double_ones_and_those_in_spheres_are_told_apart()
    {
        (List<Vertex> vertices, TriangleList faces) = Tent(0f);
        vertices.Add(new Vertex { _id = 5 });
        RelevanceSphere[] spheres = [new() { Relevance = 9f }, new() { Relevance = 3f, Position = new Vector3(5f, 0f, 0f), Scale = new Vector3(10.2f, 1f, 1f) }];
        (float[] costs, int[] collapses) = Compute(vertices, faces, spheres, 0.5f, 1f);
        Assert.Equal((-0.01f, -1), (costs[5], collapses[5]));
        Assert.Equal(3.001f, costs[0], 0.0001f);

        vertices[3]._position = vertices[0]._position;
        (costs, collapses) = Compute(vertices, faces, spheres, 0.5f, 1f);
        Assert.Equal((0.5f, 3), (costs[0], collapses[0]));
        Assert.Throws<ArgumentException>(() => CostCompution.Compute(vertices, [faces], spheres, true, true, 1f, 1f, costs, new int[5]));
    }

    [Fact]
    public void Corners_are_found_in_the_world()
    {
        using HeadlessHost host = new();
        Mesh mesh = new([new(Vector3.UnitX, Vector3.UnitY, 0, joint: 0), new(Vector3.UnitX, Vector3.UnitY, 0, joint: 1)], []);
        MeshRenderer stiff = new SceneObject("stiff").AddComponent<MeshRenderer>();
        FigureRenderer figure = new SceneObject("figure").AddComponent<FigureRenderer>();
        stiff.Transform.SetPlace(new Vector3(0, 5, 0), Maths.Euler(0, 90, 0));
        figure.Transform.Position = new Vector3(0, 0, 7);
        Assert.Null(MeshUtil.GetWorldVertices(stiff.SceneObject));
        Assert.Null(MeshUtil.GetWorldVertices(new SceneObject("empty")));
        Assert.True(MeshUtil.HasValidMeshData(figure.SceneObject));
        Assert.False(MeshUtil.HasValidMeshData(new SceneObject("empty")));

        stiff.Mesh = figure.Mesh = mesh;
        Check(stiff, new Vector3(0, 5, -1), new Vector3(0, 5, -1));
        figure.SceneObject.AddComponent<MeshRenderer>().Mesh = mesh;
        Assert.Null(MeshUtil.GetWorldVertices(figure.SceneObject));
        figure.Pose = [Matrix4x4.Identity, Matrix4x4.CreateTranslation(0, 3, 0)];
        Check(figure, new Vector3(1, 0, 7), new Vector3(1, 3, 7));
        Assert.Throws<ArgumentException>(() => LocalToWorldTransformation.Transform(figure, new Vector3[1]));
        Assert.Throws<ArgumentException>(() => LocalToWorldTransformation.Transform(stiff, new Vector3[1]));

        static void Check(MeshRenderer renderer, params Vector3[] wanted)
        {
            Vector3[] found = new Vector3[2];
            if (renderer is FigureRenderer skin)
            {
                LocalToWorldTransformation.Transform(skin, found);
            }
            else
            {
                LocalToWorldTransformation.Transform(renderer, found);
            }
            Assert.Equal(found, MeshUtil.GetWorldVertices(renderer.SceneObject));
            Assert.All(wanted.Zip(found), pair => Assert.True(Vector3.Distance(pair.First, pair.Second) < 0.0001f, $"{pair}"));
        }
    }

    private static (float[] Costs, int[] Collapses) Compute(List<Vertex> vertices, TriangleList faces, RelevanceSphere[] spheres, float border, float size)
    {
        (float[] costs, int[] collapses) = (new float[vertices.Count], new int[vertices.Count]);
        CostCompution.Compute(vertices, [faces], spheres, bUseEdgeLength: true, bUseCurvature: true, border, size, costs, collapses);
        return (costs, collapses);
    }

    /// <summary>Four corners around one in the middle, which may stick out.</summary>
    private static (List<Vertex> Vertices, TriangleList Faces) Tent(float height)
    {
        Vector3[] places = [new(0, height, 0), Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitZ];
        List<Vertex> vertices = [.. places.Select((place, i) => new Vertex { _id = i, _position = place, _positionWorld = place })];
        TriangleList faces = new(4);
        for (int i = 0; i < 4; i++)
        {
            int[] corners = [0, i + 1, (i + 1) % 4 + 1];
            Triangle face = new() { _index = i, _indices = corners, _normal = Maths.Normalize(Vector3.Cross(places[corners[2]] - places[0], places[corners[1]] - places[0])) };
            faces.ListTriangles.Add(face);
            foreach (int corner in corners)
            {
                vertices[corner]._listFaces.Add(face);
                vertices[corner]._listNeighbors = [.. vertices[corner]._listNeighbors.Union(corners.Where(other => other != corner).Select(other => vertices[other]))];
            }
        }
        return (vertices, faces);
    }
}
