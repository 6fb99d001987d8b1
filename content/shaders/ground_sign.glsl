// A blow that is about to land: it fills up from the one who strikes. Points are metres, y ahead.
// The row's values: radius, inner radius, half the opening in radians, fill.
#pragma takes _Color _LightIntensity

uniform vec4 _EdgeColor = vec4(1, 0.69, 0.34, 1);
uniform vec4 _FrontColor = vec4(1, 0.824, 0.478, 1);

// How much of this pixel lies where the distance is below zero.
float Inside(float distance) {
    return clamp(.5 - distance / max(fwidth(distance), 1e-5), 0., 1.);
}

float Band(float away, float from, float to) {
    return Inside(away - to) - Inside(away - from);
}

vec4 Over(vec4 below, vec3 colour, float alpha) {
    return mix(below, vec4(colour, 1.), alpha);
}

void main() {
    float radius = vValues.x, inner = vValues.y, opening = vValues.z, front = vValues.x * vValues.w;
    float away = length(vPoint), turn = abs(atan(vPoint.x, vPoint.y));

    float outside = away - radius;
    if (inner > 0.) outside = max(outside, inner - away);
    if (opening < 3.14) outside = max(outside, sin(clamp(turn - opening, -1.57, 1.57)) * away);

    // An even number of dashes, each about 0.6 m from the next.
    float dashes = max(round(opening * radius / .6), 1.), stride = opening * away / dashes;
    float dash = Inside((abs(fract(turn / opening * dashes) - .5) - .28) * stride);
    float dashWidth = min(.24, radius * .08);

    vec4 sign = Over(vec4(0.), vColour.rgb, mix(.58, .916, Inside(away - front)));
    sign = Over(sign, _FrontColor.rgb, dash * Band(radius - away, dashWidth * .75, dashWidth * 1.75));
    sign = Over(sign, _FrontColor.rgb, Band(away, front - .09, front)) * Inside(outside);
    sign = Over(sign, _EdgeColor.rgb, Band(outside, -.032, .032));
    result = vec4(sign.rgb * min(vLight, 1.), sign.a) * vColour.a;
}
