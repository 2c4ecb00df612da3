layout(location = 0) in vec2 cornerPlace;
layout(location = 1) in vec2 cornerUv;
layout(location = 2) in vec4 cornerColour;
layout(location = 3) in float cornerGrey;
uniform vec4 pictureSize;
out vec2 place;
out vec2 uv;
out vec4 tint;
out float greyness;

void main() {
    gl_Position = vec4(cornerPlace / pictureSize.xy * 2.0 - 1.0, 0.0, 1.0);
    place = cornerPlace;
    uv = cornerUv;
    tint = cornerColour;
    greyness = cornerGrey;
}
