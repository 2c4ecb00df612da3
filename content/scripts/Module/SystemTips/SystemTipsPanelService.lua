SystemTipsPanelService = require "Lua/Global/PanelService.lua" ("SystemTips/SystemTipsPanel", "ShowPanelHighest")
