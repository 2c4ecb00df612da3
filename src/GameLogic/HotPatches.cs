// The launch runs before scripts and brings them up to date, so they cannot replace it. Controls and their effects run too often,
// the mesh tools for every corner, bursts for every cube. Tasks of trees run in every frame and are exempt by their base class.
// Messages have nothing but fields.
[assembly: NoHotPatch("Launch", "Velmora.BasicLib.Download", "GameLogic.UI.Kit", "GameLogic.UI.Effects", "GameLogic.Client.Messages", "GameLogic.MeshTools", "GameLogic.Burst")]
