// How a surface is lit, to be included after "scene.glsl".
uniform vec4 _Color;
uniform float _Gray;
uniform float _DstBlend;
uniform sampler2DShadow shadows;

float lit(vec3 place, vec3 n) {
#ifdef SHADOWS
    // Stepping off the surface by more than a pixel of the shadow picture keeps it from shading itself.
    vec3 at = (worldToShadow * vec4(place + n * (0.02 + 2.5 * fogRange.z), 1.0)).xyz;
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

// Solid things leave in the alpha how much they shine.
vec4 surfaceAt(vec3 place, vec3 normal, vec4 colour, vec4 flash, float openness, float glow) {
    vec3 own = linear(colour.rgb);

    vec3 n = normalize(normal);
    vec3 toEye = eye.xyz - place;
    float far = length(toEye);

    float facing = dot(n, toLight.xyz);
    vec3 direct = light.rgb * max(facing, 0.0) * lit(place, n) * mix(0.6, 1.0, openness);
    vec3 around = mix(ground.rgb, sky.rgb, n.y * 0.5 + 0.5) * openness * openness;
    // A cool edge lifts figures off the floor.
    float away = 1.0 - max(dot(n, toEye) / far, 0.0);
    float edge = away * away * away * max(n.y * 0.5 + 0.5, 0.0);
    vec3 seen = own * (direct + around) + sky.rgb * edge * 0.35 * openness;

    seen = mix(seen, own * 1.6, glow);
    seen = mix(seen, vec3(dot(seen, vec3(0.299, 0.587, 0.114))), _Gray);
    seen = mix(seen, linear(flash.rgb) * 1.2, flash.a);
    float hidden = fogAt(place, far);
    vec3 result = visible(mix(seen, linear(fog.rgb), hidden));
    return _DstBlend > 0.0 ? vec4(result * colour.a, colour.a) : vec4(result, max(glow, flash.a * 0.5) * (1.0 - hidden));
}
