// A blow that is about to land: it fills up from the one who strikes. Points are metres, y ahead. A vertex's free byte marks a rim (1) or a stain (2).
// The row's values: radius, inner radius, half the opening in radians, fill. For a lane: length, width, 0, fill.
uniform vec4 _EdgeColor = vec4(1, 0.69, 0.34, 1);
uniform vec4 _FrontColor = vec4(1, 0.824, 0.478, 1);

const vec3 ink = vec3(11., 15., 30.) / 255.;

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

// Both shapes answer: how far along the pixel lies, how far outside, and how much of a dash covers it.
vec3 Sector(float radius, float inner, float opening) {
    float away = length(vPoint), turn = abs(atan(vPoint.x, vPoint.y));
    float outside = away - radius;
    if (inner > 0.) outside = max(outside, inner - away);
    if (opening < 3.14) outside = max(outside, sin(clamp(turn - opening, -1.57, 1.57)) * away);

    // An even number of dashes, each about 0.6 m from the next.
    float dashes = max(round(opening * radius / .6), 1.), stride = opening * away / dashes;
    float dash = Inside((abs(fract(turn / opening * dashes) - .5) - .28) * stride);
    float dashWidth = min(.24, radius * .08);
    return vec3(away, outside, dash * Band(radius - away, dashWidth * .75, dashWidth * 1.75));
}

vec3 Lane(float reach, float width) {
    float aside = abs(vPoint.x);
    float outside = max(aside - width / 2., abs(vPoint.y - reach / 2.) - reach / 2.);

    // A whole number of chevrons, each about 1.5 m from the next.
    float span = min(width * .27, .6), stride = reach / max(round(reach / 1.5), 1.);
    float fromTip = abs(fract((vPoint.y + (aside - span / 2.) * .7) / stride) - .5) * stride;
    return vec3(vPoint.y, outside, Inside(fromTip - .11) * Inside(aside - span));
}

void main() {
    vec3 shape = vValues.z == 0. ? Lane(vValues.x, vValues.y) : Sector(vValues.x, vValues.y, vValues.z);
    float away = shape.x, outside = shape.y, front = vValues.x * vValues.w;

    vec4 sign = Over(vec4(0.), vColour.rgb, mix(.58, .916, Inside(away - front)));
    sign = Over(sign, _FrontColor.rgb, shape.z);
    sign = Over(sign, _FrontColor.rgb, Band(away, front - .09, front)) * Inside(outside);
    sign = Over(sign, _EdgeColor.rgb, Band(outside, -.032, .032));

    // A rim lies on creatures of any colour, so it has a line of ink.
    float fromRim = min(abs(outside), max(abs(away - front + .045), outside));
    if (vFree == 1.) sign = Over(Over(vec4(0.), ink, .9 * Inside(fromRim - .11)), vColour.rgb, Inside(fromRim - .05));
    else if (vFree == 2.) sign = Over(vec4(0.), vColour.rgb, mix(.2, .45, Inside(away - front)) * Inside(outside));
    result = vec4(sign.rgb * min(vLight, 1.), sign.a) * vColour.a;
}
