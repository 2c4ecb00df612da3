using System.Numerics;

namespace GameLogic.Client;

public abstract class RoleController : Component
{
    public virtual void SetPosition(Vector3 position) => throw new NotImplementedException();

    public virtual void SetDestination(Vector3 position) => throw new NotImplementedException();

    public void SetAuto() => throw new NotImplementedException();

    public virtual void SetManual() => throw new NotImplementedException();
}
