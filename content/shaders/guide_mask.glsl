// The tutorial's mask: the picture's colour, but for up to eight holes with cut corners. A hole is left, bottom, right and top in the
// picture's own space.
uniform float _HoleCount = 0;
uniform float _Feather = 0;
uniform vec4 _Hole0 = vec4(0);
uniform vec4 _Hole1 = vec4(0);
uniform vec4 _Hole2 = vec4(0);
uniform vec4 _Hole3 = vec4(0);
uniform vec4 _Hole4 = vec4(0);
uniform vec4 _Hole5 = vec4(0);
uniform vec4 _Hole6 = vec4(0);
uniform vec4 _Hole7 = vec4(0);

const float corner = 12.;

void main() {
    vec4 holes[8] = vec4[](_Hole0, _Hole1, _Hole2, _Hole3, _Hole4, _Hole5, _Hole6, _Hole7);
    float ink = 1.;
    for (int i = 0; i < int(_HoleCount); ++i) {
        vec2 outside = max(holes[i].xy - vPoint, vPoint - holes[i].zw);
        float away = max(max(outside.x, outside.y), (outside.x + outside.y + corner) * .707);
        ink = min(ink, clamp(away / max(_Feather, 1.) + .5, 0., 1.));
    }
    result = vec4(vColour.rgb, 1.) * vColour.a * ink;
}
