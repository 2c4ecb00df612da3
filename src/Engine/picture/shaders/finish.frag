in vec2 uv;
uniform sampler2D picture;
uniform sampler2D shine;
uniform vec4 finish;        // x: glow, y: vignette
out vec4 pixel;

void main() {
    vec3 colour = texelFetch(picture, ivec2(uv * vec2(textureSize(picture, 0))), 0).rgb;
    colour = 1.0 - (1.0 - colour) * (1.0 - clamp(texture(shine, uv).rgb * finish.x, 0.0, 1.0));
    vec2 aside = uv - 0.5;
    colour *= 1.0 - finish.y * smoothstep(0.15, 0.62, dot(aside, aside) * 1.6);
    pixel = vec4(colour, 1.0);
}
