#include "scene.glsl"
in vec3 place;
in vec4 tint;
in vec2 uv;
in float openness;      // for sheets, how much of the corner is there
uniform sampler2D _MainTex;
uniform vec4 _Color;
out vec4 pixel;

// Light with a white-hot middle. It covers what lies behind, for light that is only added loses its colour on a bright
// floor. Where it covers it also shines beyond its edges.
void main() {
    vec4 shape = texture(_MainTex, uv);
    float strength = shape.a * tint.a * openness * _Color.a * (1.0 - fogAt(place));
    vec3 colour = tint.rgb * _Color.rgb * shape.rgb / max(shape.a, 0.001);
    vec3 core = mix(colour, vec3(1.0), smoothstep(0.6, 1.0, shape.a * tint.a * openness) * 0.8);
    pixel = vec4(core * strength, strength);
}
