in vec2 uv;
uniform sampler2D picture;  // the shine close around what is bright
uniform sampler2D wide;
uniform vec4 glow;          // x: its strength
out vec4 pixel;

void main() {
    vec3 shine = texture(picture, uv).rgb * 0.6 + texture(wide, uv).rgb * 0.9;
    pixel = vec4(min(shine * glow.x, 1.0), 0.0);
}
