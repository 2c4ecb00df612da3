-- The service of a script that is one panel: require "Lua/Global/PanelService.lua" ("Shop/ShopPanel") shows it when it
-- starts, in front of all screens or as another operation of GuiHelper does.
return function(panel, show)
    local service = {}

    function service:Create()
        return true, self
    end

    function service:Start(store)
        API.Gui[show or "ShowPanelHigher"](API.Gui, panel, store)
        return true
    end

    function service:Stop()
        API.Gui:HidePanel(panel)
        return true
    end

    function service:Destroy()
        API.Gui:DestroyPanel(panel)
        return true
    end

    function service:Reset()
        return true
    end

    return service
end
