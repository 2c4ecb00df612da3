#include "canvas.glsl"
uniform vec4 _Circle;   // middle, radius and the image's height by its width, or left, bottom, right and top; in shares of the image
uniform vec4 _Circle1;  // a second rectangle

// How much of the image is left at a distance inside the edge of a hole.
float leftAt(float depth) {
    return 1.0 - smoothstep(0.0, 2.0 * fwidth(depth) + 0.0001, depth);
}

float leftAround(vec4 hole, vec2 at) {
    vec2 inside = min(at - hole.xy, hole.zw - at);
    return leftAt(min(inside.x, inside.y));
}

void main() {
    vec2 at = vec2(uv.x, 1.0 - uv.y);
#ifdef UI_CIRCLEORRECT
    float left = leftAt(_Circle.z - length((at - _Circle.xy) * vec2(1.0 / _Circle.w, 1.0)));
#else
    float left = leftAround(_Circle, at) * leftAround(_Circle1, at);
#endif
    pixel = canvasPixel() * left;
}
