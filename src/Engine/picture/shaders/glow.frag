#include "scene.glsl"
in vec3 place;
in vec4 tint;
in vec2 uv;
in float openness;      // for sheets, how much of the corner is there
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform float _DstBlend;    // above 1 for dust, which has no light of its own
out vec4 pixel;

// Light that is hot in the middle and burns down from its edge. The texture's alpha is a height: as the light fades it
// sinks, so the white core goes first, and what is left gets narrower instead of paler. Light covers what lies behind,
// for light that is only added loses its colour on a bright floor; a deeper rim keeps it apart from there.
void main() {
    vec4 shape = texture(_MainTex, uv);
    float height = shape.a + tint.a * openness * _Color.a - 1.0;
    float strength = smoothstep(0.0, 0.14, height) * (1.0 - fogAt(place));
    vec3 colour = tint.rgb * _Color.rgb * shape.rgb / max(shape.a, 0.001);
    float most = max(colour.r, max(colour.g, colour.b)) + 0.001;
    vec3 burning = mix(colour * colour * colour * 0.85 / (most * most), colour, smoothstep(0.16, 0.34, height));
    burning = mix(burning, vec3(1.0), smoothstep(0.68, 1.0, height) * step(_DstBlend, 1.0));
    pixel = vec4(burning * strength * vignetteAt(gl_FragCoord.xy * picture.xy - 0.5), strength);
}
