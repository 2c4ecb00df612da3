-- Keeps touches away while the player waits, and shows how long it can still take.
WaitPopPanel = {}

local countdown = require "Lua/Global/Countdown.lua"
local stop_countdown

function WaitPopPanel:OnStart()
    self.text = this:GetText("Root/Box/Text")
    self.seconds = this:GetText("Root/Box/Seconds")
    self.update = function(store) self:Wait(store) end
    API.GameEvent:Add(GameEventId.UPDATE_WAIT_POP_PANEL_CONTENT, self.update)
    return self
end

function WaitPopPanel:OnShow(store)
    self:Wait(store)
end

function WaitPopPanel:Wait(store)
    self:EndCountdown()
    local seconds, text, time_out = store:GetInt(), store:GetString(), store:GetDelegate()
    self.text.text = text ~= "" and text or API.Text:GetUIString("WaitPopPanel_Wait")
    self.seconds.text = ""
    if seconds > 0 then
        stop_countdown = countdown(seconds, function(left)
            self.seconds.text = tostring(left)
            if left == 0 and time_out then
                time_out()
            end
        end)
    end
end

function WaitPopPanel:EndCountdown()
    if stop_countdown then
        stop_countdown()
        stop_countdown = nil
    end
end

function WaitPopPanel:OnHide()
    self:EndCountdown()
end

function WaitPopPanel:OnDestroy()
    API.GameEvent:Remove(GameEventId.UPDATE_WAIT_POP_PANEL_CONTENT, self.update)
end
