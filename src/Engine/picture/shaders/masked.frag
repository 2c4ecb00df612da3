#include "canvas.glsl"
uniform sampler2D _Mask;
uniform vec4 _MaskU;    // from a pixel of the picture to the mask's own place
uniform vec4 _MaskV;

void main() {
    vec3 at = vec3(place, 1.0);
    pixel = canvasPixel() * texture(_Mask, vec2(dot(_MaskU.xyz, at), dot(_MaskV.xyz, at))).a;
}
