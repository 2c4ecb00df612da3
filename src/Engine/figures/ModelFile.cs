using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Models as they are packaged: the arrays one after the other, as they lie in memory.</summary>
internal static class ModelFile
{
    // The mesh itself, and up to three coarser ones.
    private const int Details = 4;

    public static byte[] Write(Model model)
    {
        using MemoryStream bytes = new();
        using BinaryWriter writer = new(bytes);
        Mesh? mesh = model.Mesh;
        for (int detail = 0; detail < Details; detail++)
        {
            WriteMesh(mesh);
            mesh = mesh == null ? null : mesh.Coarse;
        }
        writer.Write(model.Joints.Length);
        foreach (ModelJoint joint in model.Joints)
        {
            writer.Write(joint.Name);
            writer.Write(joint.Parent);
            Write<Vector3>([joint.Place]);
        }
        writer.Write(model.Clips.Length);
        foreach (Clip clip in model.Clips)
        {
            writer.Write(clip.Name);
            writer.Write(clip.Loops);
            writer.Write(clip.Pace);
            Write<JointPose>(clip.Poses);
        }
        writer.Write(model.Attachments.Length);
        foreach (Attachment hold in model.Attachments)
        {
            writer.Write(hold.Name);
            writer.Write(hold.Joint);
            Write<Vector3>([hold.Place]);
        }
        writer.Write(model.Cubes.Length);
        foreach (CubeGroup group in model.Cubes)
        {
            Write<Vector2>(group.Uv);
            Write<Vector3>(group.Points);
        }
        writer.Flush();
        return bytes.ToArray();

        void WriteMesh(Mesh? mesh)
        {
            Write<MeshVertex>(mesh == null ? [] : mesh.Vertices);
            Write<ushort>(mesh == null ? [] : mesh.Indices);
        }

        void Write<T>(ReadOnlySpan<T> items) where T : unmanaged
        {
            writer.Write(items.Length);
            writer.Write(MemoryMarshal.AsBytes(items));
        }
    }

    public static Model Read(AssetFile file)
    {
        using BinaryReader reader = new(new MemoryStream(file.Bytes));
        (MeshVertex[] Vertices, ushort[] Indices) fine = ReadMesh(), coarse = ReadMesh(), coarser = ReadMesh(), outline = ReadMesh();
        Mesh mesh = new(fine.Vertices, fine.Indices) { Coarse = Coarser(coarse, Coarser(coarser, Coarser(outline, null))) };
        int above = 0;
        ModelJoint[] joints = Each(() => new ModelJoint(reader.ReadString(), Joint(above++), Read<Vector3>()[0]));
        return new Model(mesh)
        {
            Joints = joints,
            Clips = Each(() =>
            {
                (string name, bool loops, float pace) = (reader.ReadString(), reader.ReadBoolean(), reader.ReadSingle());
                JointPose[] poses = Read<JointPose>();
                Check(poses.Length > 0 && poses.Length % joints.Length == 0);
                return new Clip(name, loops, joints.Length, poses) { Pace = pace };
            }),
            Attachments = Each(() => new Attachment(reader.ReadString(), Joint(joints.Length), Read<Vector3>()[0])),
            Cubes = Each(() => new CubeGroup(Read<Vector2>(), Read<Vector3>())),
        };

        T[] Each<T>(Func<T> read)
        {
            T[] items = new T[Count()];
            for (int i = 0; i < items.Length; i++)
            {
                items[i] = read();
            }
            return items;
        }

        (MeshVertex[], ushort[]) ReadMesh()
        {
            (MeshVertex[] vertices, ushort[] indices) = (Read<MeshVertex>(), Read<ushort>());
            Check(indices.All(index => index < vertices.Length));
            return (vertices, indices);
        }

        static Mesh? Coarser((MeshVertex[] Vertices, ushort[] Indices) mesh, Mesh? coarse) =>
            mesh.Indices.Length > 0 ? new Mesh(mesh.Vertices, mesh.Indices) { Coarse = coarse } : null;

        T[] Read<T>() where T : unmanaged
        {
            T[] items = new T[Count()];
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
            return items;
        }

        // The number of one of the first joints, or -1.
        int Joint(int count)
        {
            int joint = reader.ReadInt32();
            Check(joint >= -1 && joint < count);
            return joint;
        }

        // A damaged file must not ask for more memory than it could fill.
        int Count()
        {
            int count = reader.ReadInt32();
            Check(count >= 0 && count <= file.Bytes.Length);
            return count;
        }

        // Whoever draws and bends models trusts them.
        static void Check(bool isRight)
        {
            if (!isRight)
            {
                throw new InvalidDataException("it is damaged.");
            }
        }
    }
}
