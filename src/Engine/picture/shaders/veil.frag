#include "scene.glsl"
in vec3 place;
in vec4 tint;
in vec2 uv;
in float openness;      // for sheets, how much of the corner is there
uniform sampler2D _MainTex;
uniform vec4 _Color;
out vec4 pixel;

// Dust, smoke and marks on the floor: seen as painted, whatever the light.
void main() {
    vec4 shape = texture(_MainTex, uv);
    vec4 colour = vec4(shape.rgb / max(shape.a, 0.001), shape.a * openness) * tint * _Color;
    pixel = vec4(mix(colour.rgb, fog.rgb, fogAt(place)) * colour.a * vignetteAt(gl_FragCoord.xy * picture.xy - 0.5), colour.a);
}
