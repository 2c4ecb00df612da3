using System.Numerics;

namespace Velmora.Engine;

/// <summary>A component of a scene template that gives the entities made from it parts of their own.</summary>
public interface IEntityPart
{
    void AddTo(EntityWorld world, Entity template);
}

/// <summary>Makes entities fall and bounce as their template says.</summary>
public sealed class EntityBody : Component, IEntityPart
{
    /// <summary>How much of the world's gravity pulls at it.</summary>
    public float Gravity { get; set; } = 1f;

    /// <summary>How much of its speed it keeps when it meets the floor.</summary>
    public float Bounce { get; set; } = 0.4f;

    /// <summary>How strongly the air slows it down.</summary>
    public float Drag { get; set; }

    /// <summary>How far the air blows it off its way.</summary>
    public float Scatter { get; set; }

    public void AddTo(EntityWorld world, Entity template)
    {
        world.Set(template, new Air(Drag, Scatter));
        world.Set(template, new GravityFactor(Gravity));
        world.Set(template, new Solid(Transform.LocalScale.Y / 2f, Bounce));
    }
}

public static class EntityTemplates
{
    /// <summary>
    /// Makes an entity template out of a scene template: its scale, the first mesh on it or below, and what its components add.
    /// </summary>
    public static Entity Convert(this EntityWorld world, SceneObject template)
    {
        Entity entity = world.CreateTemplate();
        float scale = template.Transform.LocalScale.Y;
        world.Set(entity, new Placement(template.Transform.LocalPosition, template.Transform.LocalRotation, scale));
        MeshRenderer? renderer = template.GetComponentInChildren<MeshRenderer>(includeInactive: true);
        if (renderer != null && renderer.Mesh != null && renderer.Material != null)
        {
            bool isBelow = renderer.Transform != template.Transform;
            Matrix4x4.Invert(template.Transform.LocalToWorld, out Matrix4x4 toTemplate);
            world.Set(entity, new Look(renderer.Mesh, renderer.Material, renderer.SceneObject.Layer) { Offset = isBelow ? renderer.Transform.LocalToWorld * toTemplate : null });
        }
        foreach (IEntityPart part in template.GetComponentsInChildren<IEntityPart>(includeInactive: true))
        {
            part.AddTo(world, entity);
        }
        return entity;
    }
}
