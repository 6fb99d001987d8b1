// All burning pools as one surface: inside is where the balls' r² / d² add up to more than 1. Points are metres, y ahead.
// The row's values: x and z of the quad's middle in the world.
#pragma takes _Color _LightIntensity

shared uniform vec4 _PoisonPoolMetaballs[64];  // x, z, radius
shared uniform float _PoisonPoolMetaballCount;
shared uniform float _PoisonPoolMetaballTime;
uniform vec4 _EdgeColor = vec4(1, 0.824, 0.478, 1);

void main() {
    vec2 place = vValues.xy + vPoint, slope = vec2(0.);
    float sum = 0.;
    for (int i = 0; i < int(_PoisonPoolMetaballCount); ++i) {
        vec4 ball = _PoisonPoolMetaballs[i];
        vec2 away = place - ball.xy;
        float squared = max(dot(away, away), 1e-4), share = ball.z * ball.z / squared;
        sum += share;
        slope += away * (share / squared);
    }

    // Metres beyond the edge: exact for one ball, and near enough for several.
    float outside = sum * (1. - sqrt(sum)) / max(length(slope), 1e-4);
    float time = _PoisonPoolMetaballTime;
    outside += .02 * (sin(place.x * 5. + time * 4.) + sin(place.y * 6. - time * 3.));

    float pixel = max(length(fwidth(vPoint)) * .7, 1e-5);
    float inside = clamp(.5 - (outside - .032) / pixel, 0., 1.), edge = clamp(.5 + (outside + .032) / pixel, 0., 1.);
    vec4 pool = mix(vec4(vColour.rgb, 1.) * .8, vec4(_EdgeColor.rgb, 1.), edge) * inside;
    result = vec4(pool.rgb * min(vLight, 1.), pool.a) * vColour.a;
}
