namespace Velmora.BasicLib.Manager;

/// <summary>
/// A part of the game that is created, started, stopped and destroyed in this order: a screen, a scene's controller,
/// the player's data. A step out of order is refused with a warning. Who overrides a step calls the base first, and
/// goes on only when that returned true.
/// </summary>
public abstract class BaseService
{
    /// <summary>One of the states of <see cref="ServiceBaseManager"/>.</summary>
    public int status { get; private set; } = ServiceBaseManager.DESTROIED;

    /// <summary>The name in the log: the full name of the class.</summary>
    public override string ToString() => GetType().FullName!;

    public virtual bool Create() => status == ServiceBaseManager.DESTROIED
        ? Become(ServiceBaseManager.STOPED, " Create")
        : Refuse(" is already created , don't create again.");

    /// <summary>The payload belongs to the caller and is null when there is none.</summary>
    public virtual bool Start(VarStore varStore) => status switch
    {
        ServiceBaseManager.STOPED => Become(ServiceBaseManager.RUNNING, " Start"),
        ServiceBaseManager.RUNNING => Refuse(" is already runing , don't start again."),
        _ => Refuse(" you must create service before start it!"),
    };

    public virtual bool Stop() => status switch
    {
        ServiceBaseManager.RUNNING => Become(ServiceBaseManager.STOPED, " Stop"),
        ServiceBaseManager.STOPED => Refuse(" is already stoped , don't stop again."),
        _ => Refuse(" is destroied, can't stop."),
    };

    public virtual bool Destroy() => status switch
    {
        ServiceBaseManager.STOPED => Become(ServiceBaseManager.DESTROIED, " Destroy"),
        ServiceBaseManager.RUNNING => Refuse(" you must stop service before stop it !"),
        _ => Refuse(" is already destroy , don't destroy again."),
    };

    /// <summary>Puts a running service back to its beginning; it runs on.</summary>
    public virtual bool Reset() => status == ServiceBaseManager.RUNNING
        ? Become(ServiceBaseManager.RUNNING, " Reset")
        : Refuse(" you must start service before reset it !");

    private bool Become(int next, string step)
    {
        status = next;
        LogUtils.Log(ToString(), step);
        return true;
    }

    private bool Refuse(string reason)
    {
        LogUtils.Warning(ToString(), reason);
        return false;
    }
}
