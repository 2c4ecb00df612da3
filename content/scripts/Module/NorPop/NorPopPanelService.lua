NorPopPanelService = require "Lua/Global/PanelService.lua" ("NorPop/NorPopPanel")
