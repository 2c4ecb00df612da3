in vec2 uv;
uniform sampler2D picture;  // the shine close around what is bright
uniform sampler2D wide;
out vec4 pixel;

// Both together, as shares of the brightest that they can be.
void main() {
    vec4 far = texture(wide, uv);
    // Eyes get used to light: where much shines, each shine is weaker, or a large fight would be white.
    float dazzled = max(far.r, max(far.g, far.b));
    pixel = (texture(picture, uv) * 0.4 + far * 0.6) / (1.0 + 6.0 * dazzled * dazzled);
}
