-- Nothing can be touched from this moment on.
WaitPopPanelService = require "Lua/Global/PanelService.lua" ("WaitPop/WaitPopPanel", "ShowPanelHigherSynch")
