-- Runs before all other scripts. What is global here can be used in each of them.
UI = CS.GameLogic.UI
API = CS.GameLogic.Client.API
VarStore = CS.Velmora.BasicLib.Store.VarStore
