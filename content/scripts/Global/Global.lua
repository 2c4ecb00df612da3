-- Runs before all other scripts. What is global here can be used in each of them.
UI = CS.GameLogic.UI
API = CS.GameLogic.Client.API
GameEventId = CS.GameLogic.Client.GameEventId
DisEventDefine = CS.GameLogic.Client.DisEventDefine
VarStore = CS.Velmora.BasicLib.Store.VarStore
