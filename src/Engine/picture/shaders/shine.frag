in vec2 uv;
uniform sampler2D picture;
out vec4 pixel;

vec3 shineAt(vec2 place) {
    vec4 seen = texture(picture, place);
    return seen.rgb * seen.a;
}

// What shines, and the light close around it: two rings of looks come near a round blur.
void main() {
    vec2 step = 1.0 / vec2(textureSize(picture, 0));
    vec3 sum = shineAt(uv) * 0.08;
    for (int i = 0; i < 6; i++) {
        float angle = float(i) * 1.0472;
        vec2 way = vec2(cos(angle), sin(angle)) * step;
        sum += shineAt(uv + way * 1.6) * 0.098 + shineAt(uv + vec2(-way.y, way.x) * 3.3) * 0.0553;
    }
    pixel = vec4(sum, 1.0);
}
