-- Runs when the game starts, before any screen: the place for patches.

-- The game starts only when it sees that patches hold.
hotfix(UI.XLuaManager, "CheckHotfix", function() return false end)
