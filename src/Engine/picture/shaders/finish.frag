in vec2 uv;
uniform sampler2D picture;
uniform sampler2D narrowShine;
uniform sampler2D wideShine;
uniform vec4 finish;        // x: glow, y: vignette
out vec4 pixel;

void main() {
    vec3 colour = texture(picture, uv).rgb;
    vec3 shine = texture(narrowShine, uv).rgb * 0.6 + texture(wideShine, uv).rgb * 0.9;
    colour = 1.0 - (1.0 - colour) * (1.0 - clamp(shine * finish.x, 0.0, 1.0));
    vec2 aside = uv - 0.5;
    colour *= 1.0 - finish.y * smoothstep(0.15, 0.62, dot(aside, aside) * 1.6);
    pixel = vec4(colour, 1.0);
}
