#include "canvas.glsl"

void main() {
    pixel = canvasPixel();
}
