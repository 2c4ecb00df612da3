in vec2 uv;
uniform sampler2D picture;
uniform sampler2D halo;
uniform vec4 glow;          // x: its strength
out vec4 pixel;

// Light upon light never gets brighter than white.
void main() {
    vec3 shine = min(texture(halo, uv).rgb * 1.5 * glow.x, 1.0);
    pixel = vec4(shine + texture(picture, uv).rgb * (1.0 - shine), 0.0);
}
