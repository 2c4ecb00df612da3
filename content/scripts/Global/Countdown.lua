-- Counts seconds down and tells how many are left, first all of them and last 0. Returns a function that ends it.
local Timer = CS.Velmora.BasicLib.Timer.Timer

return function(seconds, tell)
    local timer = Timer.Get()

    local function stop()
        if timer then
            Timer.Release(timer)
            timer = nil
        end
    end

    timer:AddEventListener(Timer.TIMER_EVENT_UPDATE, function()
        local left = seconds - timer.currentCount
        if left == 0 then
            stop()
        end
        tell(left)
    end)
    timer:Init(1, seconds)
    timer:Start()
    tell(seconds)
    return stop
end
