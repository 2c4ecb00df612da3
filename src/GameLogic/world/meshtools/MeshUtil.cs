using System.Numerics;

namespace GameLogic.MeshTools;

public static class MeshUtil
{
    /// <summary>Where the corners of the object's mesh are in the world; null without a mesh, and for a figure that nobody has bent yet.</summary>
    public static Vector3[]? GetWorldVertices(SceneObject gameObject)
    {
        FigureRenderer? skin = gameObject.GetComponent<FigureRenderer>();
        MeshRenderer? renderer = skin == null ? gameObject.GetComponent<MeshRenderer>() : skin;
        if (renderer == null || renderer.Mesh == null || (skin != null && skin.Pose.Length == 0))
        {
            return null;
        }
        MeshVertex[] vertices = renderer.Mesh.Vertices;
        Vector3[] positions = new Vector3[vertices.Length];
        Action<int> place = skin == null
            ? new MeshLocalToWorldJob(renderer.Transform.LocalToWorld, vertices, positions).Execute
            : new SkinLocalToWorldJob(LocalToWorldTransformation.BonesOf(skin), vertices, positions).Execute;
        for (int i = 0; i < vertices.Length; i++)
        {
            place(i);
        }
        return positions;
    }

    /// <summary>Whether the object shows a mesh, stiff or bent.</summary>
    public static bool HasValidMeshData(SceneObject go) => go.GetComponent<MeshRenderer>() != null;
}
