out vec2 uv;
uniform sampler2D wide;
uniform vec4 grid;          // how many cells the picture has in each direction

// The picture in cells, two triangles each. Those without any shine shrink to nothing and cost nothing.
void main() {
    int columns = int(ceil(grid.x)), cell = gl_VertexID / 6, corner = gl_VertexID % 6;
    vec2 from = vec2(cell % columns, cell / columns), size = 1.0 / grid.xy;
    vec3 shine = vec3(0.0);
    for (int i = 0; i < 4; i++) {
        shine += textureLod(wide, (from + vec2(i & 1, i >> 1)) * size, 0.0).rgb;
    }
    vec2 aside = corner == 0 ? vec2(0.0) : corner == 1 || corner == 3 ? vec2(1.0, 0.0) : corner == 2 || corner == 5 ? vec2(0.0, 1.0) : vec2(1.0);
    uv = (from + (dot(shine, vec3(1.0)) > 0.04 ? aside : vec2(0.0))) * size;
    gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}
