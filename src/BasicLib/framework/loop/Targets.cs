namespace Velmora.BasicLib.Interface;

/// <summary>Called once a frame by <see cref="UpdateManager"/>.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Called once a frame, after all updates, by <see cref="LateUpdateManager"/>.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>Called once a physics step by <see cref="FixedUpdateManager"/>.</summary>
public interface IFixedUpdate
{
    void FixedUpdate();
}
