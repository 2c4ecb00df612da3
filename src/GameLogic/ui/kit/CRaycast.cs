namespace GameLogic.UI.Kit;

/// <summary>Catches taps and shows nothing.</summary>
public class CRaycast : HitArea;
