// How a surface is lit, to be included after "scene.glsl".
uniform vec4 _Color;
uniform float _Gray;
uniform float _DstBlend;
uniform sampler2DShadow shadows;

// Where a place lies in the shadow picture.
vec3 shadowPlace(vec3 place, vec3 n) {
    // Stepping off the surface by more than a pixel of the shadow picture keeps it from shading itself.
    return (worldToShadow * vec4(place + n * (0.02 + 2.5 * fogRange.z), 1.0)).xyz;
}

float lit(vec3 at) {
#ifdef SHADOWS
    vec2 inside = min(at.xy, 1.0 - at.xy);
    if (min(inside.x, inside.y) <= 0.0 || at.z >= 1.0) return 1.0;
#ifdef LIT_CORNERS
    return texture(shadows, at);
#endif
    // Each look already blends four pixels of the shadow picture. Where two opposite ones agree there is no edge, and
    // the others need no asking. Processors skip what is left of a loop, but never a branch.
    vec2 step = vec2(toLight.w / float(textureSize(shadows, 0).x));
    float sum = 0.0;
    for (int i = 0; i < int(fogRange.w); i++) {
        float pair = texture(shadows, vec3(at.xy + step, at.z)) + texture(shadows, vec3(at.xy - step, at.z));
        sum += pair;
        if (i == 0 && (pair == 0.0 || pair == 2.0)) {
            sum += pair;
            break;
        }
        step.x = -step.x;
    }
    return mix(1.0, sum / 4.0, smoothstep(0.0, 0.05, min(inside.x, inside.y)));
#else
    return 1.0;
#endif
}

vec3 greyed(vec3 colour) { return mix(colour, vec3(dot(colour, vec3(0.299, 0.587, 0.114))), _Gray); }

// What reaches the eye from a place: the surface's own colour times (direct where no shadow falls + around), and the rest.
struct Light {
    vec3 direct;
    vec3 around;
    vec3 rest;
    float shine;
};

Light lightAt(vec3 place, vec3 n, vec4 flash, float openness, float glow) {
    vec3 toEye = eye.xyz - place;
    float far = length(toEye), hidden = fogAt(place, far);
    // A cool edge lifts figures off the floor.
    float away = 1.0 - max(dot(n, toEye) / far, 0.0);
    float edge = away * away * away * max(n.y * 0.5 + 0.5, 0.0);
    float left = (1.0 - flash.a) * (1.0 - hidden), unlit = left * (1.0 - glow);
    Light seen;
    seen.direct = light.rgb * max(dot(n, toLight.xyz), 0.0) * mix(0.6, 1.0, openness) * unlit;
    seen.around = mix(ground.rgb, sky.rgb, n.y * 0.5 + 0.5) * openness * openness * unlit + 1.6 * glow * left;
    seen.rest = greyed(sky.rgb * edge * 0.35 * openness) * unlit + linear(flash.rgb) * 1.2 * flash.a * (1.0 - hidden) + linear(fog.rgb) * hidden;
    seen.shine = max(glow, flash.a * 0.5) * (1.0 - hidden);
    return seen;
}

// Solid things leave in the alpha how much they shine.
vec4 seenIn(Light there, vec4 colour, float isLit) {
    vec3 result = visible(greyed(linear(colour.rgb) * (there.direct * isLit + there.around)) + there.rest);
    return _DstBlend > 0.0 ? vec4(result * colour.a, colour.a) : vec4(result, there.shine);
}
