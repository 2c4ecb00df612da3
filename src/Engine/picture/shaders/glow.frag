#include "scene.glsl"
in vec3 place;
in vec4 tint;
in vec2 uv;
uniform sampler2D _MainTex;
uniform vec4 _Color;
out vec4 pixel;

// Light that is added to what lies behind: its middle burns out to white. The alpha makes it shine beyond its edges.
void main() {
    vec4 shape = texture(_MainTex, uv);
    float strength = shape.a * tint.a * _Color.a * (1.0 - fogAt(place));
    vec3 colour = tint.rgb * _Color.rgb * shape.rgb / max(shape.a, 0.001);
    vec3 core = mix(colour, vec3(1.0), smoothstep(0.55, 1.0, shape.a * tint.a) * 0.7);
    pixel = vec4(core * strength, strength * 0.6);
}
