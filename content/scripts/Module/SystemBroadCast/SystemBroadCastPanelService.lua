SystemBroadCastPanelService = require "Lua/Global/PanelService.lua" ("SystemBroadCast/SystemBroadCastPanel")
