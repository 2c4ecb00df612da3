-- Short texts that float up and fade, the newest lowest and largest.
SystemTipsPanel = {}

local ITEMS = 4
local MESSAGE, ERROR = 10015, 10013
-- The colour of what did not work.
local YELLOW = 9
-- How much of a line one reads in a second, in units of the screen. Chinese lines are shorter and denser, so it holds for them, too.
local READ_A_SECOND = 250

local color_of = require "Lua/Global/Colors.lua"
local items = {}
-- Seconds until a text begins to fade and until it is gone, besides the time to read it.
local delay, time

function SystemTipsPanel:OnStart()
    for i = 1, ITEMS do
        local path = "Root/Stack/Item" .. i
        items[i] = { item = this:GetSystemBaseItem(path), text = this:GetText(path .. "/Text") }
    end
    delay, time = items[1].item.Delay, items[1].item.Time
    this:AddEventListener(DisEventDefine.EVENT_NOTICE, function(store)
        self:Tell(store)
        if not this.isOpen then
            API.Gui:ShowPanelHighest("SystemTips/SystemTipsPanel")
        end
    end)
    return self
end

function SystemTipsPanel:OnShow(store)
    if store then
        self:Tell(store)
    end
end

function SystemTipsPanel:Tell(store)
    local _, color, text = store:GetInt(), store:GetInt(), store:GetString()
    local is_bad = color == YELLOW or store.position < store:GetCount() and store:GetBool()
    -- The oldest one has left the stack and is the next to speak.
    local newest = table.remove(items)
    table.insert(items, 1, newest)
    for i = ITEMS, 2, -1 do
        if items[i].item.Index >= 0 then
            items[i].item.Index = i - 1
        end
    end
    newest.text.Color = color_of(color)
    local payload = VarStore.CreateVarStore():AddString(text)
    newest.item:Init(payload)
    payload:Destroy()
    newest.item.Index = 0
    local reading = newest.text.PreferredWidth / READ_A_SECOND
    newest.item.Delay, newest.item.Time = delay + reading, time + reading
    API.Sound:PlayUIAudio(is_bad and ERROR or MESSAGE)
end

function SystemTipsPanel:OnHide() end
function SystemTipsPanel:OnDestroy() end
