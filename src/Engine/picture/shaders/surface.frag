#include "scene.glsl"
#include "surface.glsl"
out vec4 pixel;

#ifdef LIT_CORNERS
in vec4 seen;

void main() {
    pixel = seen;
}
#else
in vec4 tint;
in vec2 uv;
#ifdef SHADED_PIXELS
in vec3 direct;
in vec3 around;
in vec3 rest;
in float shine;
in vec3 shadowAt;
#else
in vec3 place;
in vec3 normal;
in vec4 flash;
in float openness;
in float glow;
#endif
uniform sampler2D _MainTex;

void main() {
    vec4 colour = tint * _Color;
#ifdef TEXTURED
    colour *= texture(_MainTex, uv);
#endif
#ifdef SHADED_PIXELS
    pixel = seenIn(Light(direct, around, rest, shine), colour, lit(shadowAt));
#else
    vec3 n = normalize(normal);
    pixel = seenIn(lightAt(place, n, flash, openness, glow), colour, lit(shadowPlace(place, n)));
#endif
    pixel.rgb *= vignetteAt(gl_FragCoord.xy * picture.xy - 0.5);
}
#endif
