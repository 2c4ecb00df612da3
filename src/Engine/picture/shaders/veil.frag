#include "scene.glsl"
in vec3 place;
in vec4 tint;
in vec2 uv;
uniform sampler2D _MainTex;
uniform vec4 _Color;
out vec4 pixel;

// Dust, smoke and marks on the floor: seen as painted, whatever the light.
void main() {
    vec4 shape = texture(_MainTex, uv);
    vec4 colour = vec4(shape.rgb / max(shape.a, 0.001), shape.a) * tint * _Color;
    pixel = vec4(mix(colour.rgb, fog.rgb, fogAt(place)) * colour.a, colour.a);
}
