-- Runs before any script. The globals set here are for scripts, what it returns is for the machine.
-- "enter" is the one way into C#: a function's number and its arguments go in; true and the results come back, or false,
-- a message and whether that names its place already.
local enter, collect = ...
local traceback, getinfo, find_text, native_load = debug.traceback, debug.getinfo, string.find, load
local PRELUDE = "@Prelude"

-- Errors begin with this: the line of the script that runs, whatever of ours lies between. A script that ends in a call
-- (return f()) is gone from the stack by then; "?" asks the machine to name the function that it has called.
local function place()
    local level = 2
    while true do
        local info = getinfo(level, "Slf")
        if not info or info.func == enter then
            return "?: "
        elseif info.currentline > 0 and info.source ~= PRELUDE then
            return info.short_src .. ":" .. info.currentline .. ": "
        end
        level = level + 1
    end
end

-- The same for a function that does not run: where it begins. Of a table it is the first one.
local function beginning(value)
    local first
    for _, part in next, type(value) == "table" and value or { value } do
        local info = type(part) == "function" and getinfo(part, "S")
        if info and info.what ~= "C" and info.source ~= PRELUDE and not (first and first.linedefined <= info.linedefined) then
            first = info
        end
    end
    return first and first.short_src .. ":" .. (first.what == "main" and 1 or first.linedefined) .. ": "
end

local function results(succeeded, ...)
    if succeeded then
        return ...
    end
    local message, is_placed = ...
    error(is_placed and message or place() .. message, 0)
end

local function native(number)
    return function(...)
        return results(enter(number, ...))
    end
end

local function named(name)
    return native(results(enter(0, name)))
end

local find, get, set, call = named "find", named "get", named "set", named "call"
local operate, equals, text, length = named "operate", named "equals", named "text", named "length"
local walk, step = named "walk", named "step"
local lookup, source, replace, log = named "lookup", named "source", named "replace", named "log"

-- The metatable for the objects of a class, or for the class itself.
local function new_metatable(name)
    local methods = {}

    local function operator(name)
        return function(a, b)
            return operate(name, a, b)
        end
    end

    return {
        __name = name,
        __metatable = false,
        __gc = collect,
        __index = function(object, key)
            if type(key) ~= "string" then
                return get(object, key)
            end
            local method = methods[key]
            if method == nil then
                local number = find(object, key)
                method = number and native(number) or false
                methods[key] = method
            end
            if method then
                return method
            end
            return get(object, key)
        end,
        __newindex = function(object, key, value)
            return set(object, key, value)
        end,
        __call = function(object, ...)
            return call(object, ...)
        end,
        __pairs = function(object)
            local steps = walk(object)
            return function()
                return step(steps)
            end
        end,
        __len = function(object)
            return length(object)
        end,
        __tostring = text,
        __eq = equals,
        __add = operator "op_Addition",
        __sub = operator "op_Subtraction",
        __mul = operator "op_Multiply",
        __div = operator "op_Division",
        __mod = operator "op_Modulus",
        __unm = operator "op_UnaryNegation",
        __lt = operator "op_LessThan",
        __le = operator "op_LessThanOrEqual",
    }
end

-- CS.Full.Name.Of.Class
local function namespace(prefix)
    return setmetatable({}, {
        __metatable = false,
        __index = function(self, key)
            local found = lookup(prefix .. key)
            if not found then
                error(place() .. "there is no class or namespace " .. prefix .. key, 0)
            end
            if found == true then
                found = namespace(prefix .. key .. ".")
            end
            rawset(self, key, found)
            return found
        end,
    })
end

CS = namespace ""

-- Replaces a method of a class, constructors by the name ".ctor", and returns a function that runs its own body.
-- Without a function the method is as it was.
function hotfix(class, method, replacement)
    local body = replace(class, method, replacement)
    return body and native(body)
end

-- Source only: Lua does not check compiled chunks.
function load(chunk, name, _, ...)
    return native_load(chunk, name, "t", ...)
end

local function compile(text, name, environment)
    local chunk, problem = native_load(text, "@" .. name, "t", environment or _G)
    return chunk or error(problem, 0)
end

local required = {}

function require(name)
    if required[name] == nil then
        local text = source(name)
        if not text then
            error(place() .. "there is no script " .. name, 0)
        end
        local module = compile(text, name)()
        required[name] = module == nil or module
    end
    return required[name]
end

function print(...)
    local words = table.pack(...)
    for i = 1, words.n do
        words[i] = tostring(words[i])
    end
    log(table.concat(words, "\t"))
end

debug = { traceback = traceback }
dofile, loadfile = nil, nil

-- What scripts raise themselves may come without a place, like that of assert.
local function explain(problem)
    local message = tostring(problem)
    local is_placed = find_text(message, "^[^\n]-:%d+: ") or find_text(message, "^%?: ")
    return traceback(is_placed and message or place() .. message, 2)
end

local function new_environment()
    return setmetatable({}, { __index = _G })
end

return explain, beginning, compile, new_environment,
    function(table, key) return table[key] end,
    function(table, key, value) table[key] = value end,
    new_metatable,
    setmetatable({}, { __mode = "v" })
