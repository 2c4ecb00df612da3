-- Short texts that float up and fade, the newest lowest and largest.
SystemTipsPanel = {}

local ITEMS = 4
local MESSAGE, ERROR = 10015, 10013
-- The colour of what did not work.
local YELLOW = 9
-- How long a text takes to go when the next one comes.
local SECONDS_TO_GO = 1.5

local color_of = require "Lua/Global/Colors.lua"
local items = {}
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
    local last = items[2].item
    if last.Index == 1 then
        -- Otherwise several would cover what one does meanwhile.
        last.Delay = math.min(last.Delay, last.RunTimer)
        last.Time = math.min(last.Time, last.RunTimer + SECONDS_TO_GO)
    end
    newest.item.Delay, newest.item.Time = delay, time
    newest.text.Color = color_of(color)
    local payload = VarStore.CreateVarStore():AddString(text)
    newest.item:Init(payload)
    payload:Destroy()
    newest.item.Index = 0
    API.Sound:PlayUIAudio(is_bad and ERROR or MESSAGE)
end

function SystemTipsPanel:OnHide() end
function SystemTipsPanel:OnDestroy() end
