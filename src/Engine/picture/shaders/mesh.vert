#include "scene.glsl"
layout(location = 0) in vec3 cornerPlace;
layout(location = 1) in vec3 cornerNormal;
layout(location = 2) in vec4 cornerColour;
layout(location = 3) in vec2 cornerUv;
layout(location = 4) in float cornerJoint;
layout(location = 5) in float cornerGlow;
layout(location = 6) in mat4 toWorld;
layout(location = 10) in vec4 instanceTint;
layout(location = 11) in vec4 instanceFlash;
layout(location = 12) in float firstJoint;
uniform samplerBuffer joints;

#ifdef LIT_CORNERS
// Where triangles are a few pixels large, light is found for their corners only.
#include "surface.glsl"
out vec4 seen;
#endif
out vec3 place;
out vec3 normal;
out vec4 tint;
out vec4 flash;
out vec2 uv;
out float openness;     // how much of the sky reaches the corner
out float glow;

mat4 jointAt(int index) {
    return mat4(
        texelFetch(joints, index * 4), texelFetch(joints, index * 4 + 1),
        texelFetch(joints, index * 4 + 2), texelFetch(joints, index * 4 + 3));
}

void main() {
    // Two moves of a corner cost less than to put both moves together.
    mat4 joint = jointAt(firstJoint > 0.0 ? int(firstJoint + cornerJoint + 0.5) : 0);
    vec4 world = toWorld * (joint * vec4(cornerPlace, 1.0));
    place = world.xyz;
    normal = mat3(toWorld) * (mat3(joint) * cornerNormal);
    tint = vec4(cornerColour.rgb, 1.0) * instanceTint;
    flash = instanceFlash;
    uv = cornerUv;
    openness = cornerColour.a;
    glow = cornerGlow;
    gl_Position = worldToClip * world;
#ifdef LIT_CORNERS
    seen = surfaceAt(place, normal, tint * _Color, flash, openness, glow);
    seen.rgb *= vignetteAt(gl_Position.xy / gl_Position.w * 0.5);
#endif
}
