namespace Velmora.Engine;

/// <summary>Shows a puppet in the world, as a flat picture.</summary>
public sealed class PuppetRenderer : MeshRenderer, IPuppetStage
{
    private Puppet? _puppet;

    [NotCopied]
    private PuppetMotion? _motion;

    public Puppet? Puppet
    {
        get => _puppet;
        set
        {
            (_puppet, _motion) = (value, null);
            Mesh = value == null ? null : value.Body.Mesh;
            Material = value == null ? null : new Material("veil") { Texture = value.Texture };
        }
    }

    public PuppetMotion? Motion => _puppet == null ? null : _motion ??= new PuppetMotion(_puppet);

    private protected override float Reach => 1.5f;

    private protected override int AddPose(Sight sight)
    {
        int first = sight.Joints.Count;
        sight.Joints.AddRange(Motion?.Moves ?? []);
        return first;
    }

    protected override void LateUpdate() => Motion?.Advance(Time.Delta);
}
