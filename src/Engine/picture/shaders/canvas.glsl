in vec2 place;      // in pixels of the picture, from its lower left corner
in vec2 uv;
in vec4 tint;       // not multiplied by its alpha yet
in float greyness;
uniform sampler2D _MainTex;
uniform float _Gray;
out vec4 pixel;     // multiplied by its alpha

vec4 canvasPixel() {
    vec4 colour = texture(_MainTex, uv) * vec4(tint.rgb * tint.a, tint.a);
    float luminance = dot(colour.rgb, vec3(0.299, 0.587, 0.114));
    return vec4(mix(colour.rgb, vec3(luminance), max(greyness, _Gray)), colour.a);
}
