#include "scene.glsl"
#include "surface.glsl"
out vec4 pixel;

#ifdef LIT_CORNERS
in vec4 seen;

void main() {
    pixel = seen;
}
#else
in vec3 place;
in vec3 normal;
in vec4 tint;
in vec4 flash;
in vec2 uv;
in float openness;
in float glow;
uniform sampler2D _MainTex;

void main() {
    vec4 colour = tint * _Color;
#ifdef TEXTURED
    colour *= texture(_MainTex, uv);
#endif
    pixel = surfaceAt(place, normal, colour, flash, openness, glow);
    pixel.rgb *= vignetteAt(gl_FragCoord.xy * picture.xy - 0.5);
}
#endif
