// A screen pass that smears the picture towards its middle. Points run from 0 to 1 over the screen.
uniform float _Reach = 0;  // at the edge, as a share of the picture
uniform float _Samples = 4;

void main() {
    vec2 stride = (.5 - vPoint) * 2. * _Reach / (_Samples - 1.);
    result = vec4(0.);
    for (float i = 0.; i < _Samples; ++i) result += textureLod(tile, vPoint + stride * i, 0.) / _Samples;
}
