-- Texts that run across the top of the screen, one after the other.
SystemBroadCastPanel = {}

local SPEED = 260 -- units a second

local Vector3 = CS.System.Numerics.Vector3
local Ease = CS.Velmora.Engine.Ease
local color_of = require "Lua/Global/Colors.lua"
local waiting = {}
local is_running

function SystemBroadCastPanel:OnStart()
    self.text = this:GetTextPic("Root/Lamp/View/Text")
    self.view = this:GetRectTransform("Root/Lamp/View")
    this:AddEventListener(DisEventDefine.EVENT_NOTICE, function(store)
        self:Tell(store)
        if not this.isOpen then
            API.Gui:ShowPanelHigher("SystemBroadCast/SystemBroadCastPanel")
        end
    end)
    return self
end

function SystemBroadCastPanel:OnShow(store)
    if store then
        self:Tell(store)
    end
end

function SystemBroadCastPanel:Tell(store)
    local _, color, text = store:GetInt(), store:GetInt(), store:GetString()
    table.insert(waiting, { color = color_of(color), text = text })
    if not is_running then
        self:Next()
    end
end

function SystemBroadCastPanel:Next()
    local notice = table.remove(waiting, 1)
    is_running = notice ~= nil
    if not notice then
        API.CommonUI:LuaClose("SystemBroadCast/SystemBroadCastPanelService")
        return
    end
    self.text.Content = notice.text
    self.text.Color = notice.color
    local rect = self.text.RectTransform
    local way = self.view.Size.X + self.text.PreferredWidth
    rect.AnchoredPosition3D = Vector3(self.view.Size.X, 0, 0)
    self.run = CS.Velmora.Engine.TweenVerbs.AnchorTo(rect, Vector3(-self.text.PreferredWidth, 0, 0), way / SPEED)
        :SetEase(Ease.Linear)
        :OnComplete(function() self:Next() end)
end

-- A text that ended while the panel fades would close the next one's panel.
function SystemBroadCastPanel:OnHide()
    if self.run then
        self.run:Kill()
    end
end

function SystemBroadCastPanel:OnDestroy() end
