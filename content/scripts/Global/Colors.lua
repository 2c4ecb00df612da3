-- The colours of tips and running lamps by their numbers in LuaColorEnum. All can be read on a dark ground.
local colors = {
    [0] = "#EFE3C8",
    "#FFFFFF", -- white
    "#8FDCF5", -- light blue
    "#6FB4E8", -- dark blue
    "#C9A2F2", -- light purple
    "#FF9E57", -- orange
    "#FF8066", -- red
    "#F5A3C0", -- pink
    "#7BE0A2", -- grass green
    "#FFD766", -- yellow
    "#D9BE7C", -- khaki
    "#9FB0B2", -- blue grey
    "#8499A0", -- black, as far as that goes
}

return function(number)
    return CS.Velmora.Engine.Color.Hex(colors[number] or colors[0])
end
