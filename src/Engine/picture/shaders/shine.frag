in vec2 uv;
uniform sampler2D picture;
out vec4 pixel;

// What shines, a quarter as large.
void main() {
    vec2 step = 1.0 / vec2(textureSize(picture, 0));
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 4; i++) {
        vec4 seen = texture(picture, uv + (vec2(i & 1, i >> 1) * 2.0 - 1.0) * step);
        sum += vec4(seen.rgb * seen.a, 1.0);
    }
    pixel = sum / 4.0;
}
