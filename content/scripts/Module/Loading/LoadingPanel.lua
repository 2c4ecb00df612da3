-- Covers everything while a scene is made ready.
LoadingPanel = {}

local HINTS = 9

function LoadingPanel:OnStart()
    self.bar = this:GetProgressBar("Root/Progress")
    self.percent = this:GetText("Root/Percent")
    self.show = function(store) self:Show(store:GetFloat()) end
    API.GameEvent:Add(GameEventId.LOAD_PROGRESS, self.show)

    -- The fennec waits on the path.
    self.fennec = UI.SpineData("puppets/Fennec", "")
    local figures = UI.UISpineCreator()
    figures:Init(function() return self.fennec end, function() return this:GetGameObject("Root/Mascot") end)
    self.mascot = figures:CreatSpine("puppets/Fennec", "", "idle", true)
    return self
end

function LoadingPanel:OnShow()
    this:GetText("Root/Hint").text = API.Text:GetUIString("LoadingPanel_Hint" .. math.random(HINTS))
    self:Show(API.CommonUI.m_curProgressValue)
    self.mascot.Motion:Play(1, "greet", false)
end

function LoadingPanel:Show(progress)
    self.bar.value = progress
    self.percent.text = math.floor(progress * 100 + 0.5) .. "%"
end

function LoadingPanel:OnHide() end

function LoadingPanel:OnDestroy()
    API.GameEvent:Remove(GameEventId.LOAD_PROGRESS, self.show)
    self.fennec:Destroy()
end
