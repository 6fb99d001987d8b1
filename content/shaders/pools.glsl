// All burning pools as one surface. Balls that touch run into each other, but two in one place are hardly wider than one.
// Points are metres, y ahead.
// The row's values: x and z of the quad's middle in the world.
#pragma takes _Color _LightIntensity

shared uniform vec4 _PoisonPoolMetaballs[64];  // x, z, radius
shared uniform float _PoisonPoolMetaballCount;
shared uniform float _PoisonPoolMetaballTime;
uniform vec4 _EdgeColor = vec4(1, 0.824, 0.478, 1);

const float softness = .1;  // metres

void main() {
    vec2 place = vValues.xy + vPoint;
    float sum = 0.;
    for (int i = 0; i < int(_PoisonPoolMetaballCount); ++i) {
        vec4 ball = _PoisonPoolMetaballs[i];
        sum += exp((ball.z - distance(place, ball.xy)) / softness);
    }

    float outside = -softness * log(max(sum, 1e-30));  // metres beyond the edge
    float time = _PoisonPoolMetaballTime;
    outside += .02 * (sin(place.x * 5. + time * 4.) + sin(place.y * 6. - time * 3.));

    float pixel = max(length(fwidth(vPoint)) * .7, 1e-5);
    float inside = clamp(.5 - (outside - .032) / pixel, 0., 1.), edge = clamp(.5 + (outside + .032) / pixel, 0., 1.);
    vec4 pool = mix(vec4(vColour.rgb, 1.) * .8, vec4(_EdgeColor.rgb, 1.), edge) * inside;
    result = vec4(pool.rgb * min(vLight, 1.), pool.a) * vColour.a;
}
