namespace Velmora.BasicLib.Download;

public enum EDownState
{
    not,
    downloading,
    complete,
}

/// <summary>Which part of the packages an update brings.</summary>
public enum EPackageType
{
    onebatch,
    secondbatch,
    fullbatch,
}

/// <summary>What an event of the update is about.</summary>
public enum ELaunchMsgBoxType
{
    eHotFixConfirmat,
    eDownFail,
    eDownFinish,
    eDownReconnect,
    eDownProgress,
}
