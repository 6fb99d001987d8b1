// A screen pass that makes the picture swim. Points run from 0 to 1 over the screen.
uniform float _FullScreen = 1;
uniform float _Intensity = 0;
uniform float _Speed = 1;
uniform float _NoiseScale = 90;
uniform float _CenterRadius = 0.18;
uniform float _EdgeFeather = 0.65;
uniform float _EdgePower = 1.5;
uniform vec2 _FocusCenter = vec2(0.5);
uniform float _Time = 0;

void main() {
    vec2 size = vec2(textureSize(tile, 0)), even = vec2(size.x / size.y, 1.);
    float outside = clamp((length((vPoint - _FocusCenter) * even) - _CenterRadius) / _EdgeFeather, 0., 1.);
    float strength = _Intensity * max(_FullScreen, pow(outside, _EdgePower));

    vec2 at = vPoint * even * _NoiseScale;
    float time = _Time * _Speed * 3.;
    vec2 swell = vec2(sin(at.y + time + sin(at.x * .6 - time * .7)), sin(at.x * .8 - time * 1.1 + sin(at.y * .5 + time * .6)));
    result = texture(tile, clamp(vPoint + swell * strength / even, .5 / size, 1. - .5 / size));
}
