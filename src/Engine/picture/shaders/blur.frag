in vec2 uv;
uniform sampler2D picture;
uniform vec4 direction;     // one pixel along the way of the blur
out vec4 pixel;

vec3 both(vec2 aside) { return texture(picture, uv + aside).rgb + texture(picture, uv - aside).rgb; }

void main() {
    // Between two pixels the card mixes them: each look counts for both.
    vec3 sum = texture(picture, uv).rgb * 0.148 + both(direction.xy * 1.449) * 0.2506 + both(direction.xy * 3.382) * 0.1293;
    pixel = vec4(sum + both(direction.xy * 5.321) * 0.0392 + both(direction.xy * 7.263) * 0.007, 1.0);
}
