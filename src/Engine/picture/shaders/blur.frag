in vec2 uv;
uniform sampler2D picture;
uniform vec4 direction;     // one pixel along the way of the blur
out vec4 pixel;

void main() {
    vec3 sum = texture(picture, uv).rgb * 0.227;
    // Between two pixels the card mixes them: each look counts for both.
    sum += (texture(picture, uv + direction.xy * 1.385).rgb + texture(picture, uv - direction.xy * 1.385).rgb) * 0.316;
    sum += (texture(picture, uv + direction.xy * 3.231).rgb + texture(picture, uv - direction.xy * 3.231).rgb) * 0.070;
    pixel = vec4(sum, 1.0);
}
