-- Opens and closes the services that keep data of the player and are written as scripts.
LuaDataServiceManager = {}

function LuaDataServiceManager:Create()
    return true, self
end

-- Before the player has logged in, and when he leaves.
function LuaDataServiceManager:LoginOpen()
end

function LuaDataServiceManager:LoginClose()
end

-- With the player's first scene, and when he leaves.
function LuaDataServiceManager:OpenEntryService()
end

function LuaDataServiceManager:CloseEntryService()
end

function LuaDataServiceManager:Reset()
end

function LuaDataServiceManager:Destory()
end
