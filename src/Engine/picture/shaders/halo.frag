in vec2 uv;
uniform sampler2D picture;  // the shine close around what is bright
uniform sampler2D wide;
out vec4 pixel;

void main() {
    pixel = vec4(texture(picture, uv).rgb * 0.6 + texture(wide, uv).rgb * 0.9, 1.0);
}
