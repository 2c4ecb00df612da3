-- Asks the player. A new question comes in front of those that still wait for their answer.
NorPopPanel = {}

local BOTH, AUTO_CLOSE = 2, 3
local SECONDS_TO_READ = 5

local countdown = require "Lua/Global/Countdown.lua"
local questions = {}
local stop_countdown, is_open

local function answer(call, params)
    local question = table.remove(questions)
    if not question then
        return -- The box is closing already.
    end
    local done, problem = pcall(function()
        if question[call] then
            question[call](question[params])
        end
    end)
    -- The answer may have led to the next question, or away from all of this.
    if #questions > 0 then
        NorPopPanel:Refresh()
    elseif is_open then
        API.CommonUI:LuaClose("NorPop/NorPopPanelService")
    end
    if not done then
        error(problem, 0)
    end
end

local function sure()
    answer("OnSureCall", "OnSureParams")
end

local function cancel()
    answer("OnCancelCall", "OnCancelParams")
end

function NorPopPanel:OnStart()
    self.text = this:GetTextPic("Root/Box/Text")
    self.sure_text = this:GetText("Root/Box/Answers/btnSure/Text")
    self.cancel = this:BindButtonClick("Root/Box/Answers/btnCancel", cancel)
    this:BindButtonClick("Root/Box/Answers/btnSure", sure)
    this:AddEventListener(DisEventDefine.EVENT_NOTICE, function(store)
        self:Ask(store)
        if not this.isOpen then
            API.Gui:ShowPanelHigher("NorPop/NorPopPanel")
        end
    end)
    return self
end

function NorPopPanel:OnShow(store)
    is_open = true
    if store then
        self:Ask(store)
    end
end

function NorPopPanel:Ask(store)
    table.insert(questions, store:GetObject())
    self:Refresh()
end

function NorPopPanel:Refresh()
    self:EndCountdown()
    local question = questions[#questions]
    local word = API.Text:GetUIString("NorPopPanel_Sure")
    self.text.Content = question.Tile
    self.sure_text.text = word
    self.cancel.SceneObject:SetActive(question.Type == BOTH)
    if question.Type == AUTO_CLOSE then
        stop_countdown = countdown(SECONDS_TO_READ, function(left)
            self.sure_text.text = word .. "  " .. left
            if left == 0 then
                sure()
            end
        end)
    end
end

function NorPopPanel:EndCountdown()
    if stop_countdown then
        stop_countdown()
        stop_countdown = nil
    end
end

function NorPopPanel:OnHide()
    is_open = false
    self:EndCountdown()
end

function NorPopPanel:OnDestroy() end
