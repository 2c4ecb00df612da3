-- Nothing can be touched from this moment on.
LoadingPanelService = require "Lua/Global/PanelService.lua" ("Loading/LoadingPanel", "ShowPanelHigherSynch")
