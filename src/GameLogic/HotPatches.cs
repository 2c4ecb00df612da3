// The launch runs before scripts and brings them up to date, so they cannot replace it. For speed, the same holds for controls with
// their effects, mesh tools and bursts, and by their base class for the tasks of trees, which run in every frame.
// Messages have nothing but fields.
[assembly: NoHotPatch("Launch", "Velmora.BasicLib.Download", "GameLogic.UI.Kit", "GameLogic.UI.Effects", "GameLogic.Client.Messages", "GameLogic.MeshTools", "GameLogic.Burst")]
