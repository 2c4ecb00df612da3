in vec2 uv;
uniform sampler2D picture;  // the shine close around what is bright
uniform sampler2D wide;
uniform vec4 glow;          // x: its strength
out vec4 pixel;

void main() {
    vec3 far = texture(wide, uv).rgb;
    // Eyes get used to light: where much shines, each shine is weaker, or a large fight would be white.
    float dazzled = max(far.r, max(far.g, far.b));
    vec3 shine = (texture(picture, uv).rgb * 0.6 + far * 0.9) / (1.0 + 6.0 * dazzled * dazzled);
    pixel = vec4(min(shine * glow.x, 1.0), 0.0);
}
