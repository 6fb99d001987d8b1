// A drawing that lights up on the side which faces a point: a shield where it is hit. Without a point it lights up all over.
#pragma takes _Color _LightIntensity
uniform vec4 _RimColor = vec4(1, 1, 1, 1);
uniform vec4 _TarPos = vec4(0);  // in its own space; w is 1 if there is one

void main() {
    vec4 picture = Picture();
    vec2 towards = normalize(_TarPos.xy + vec2(0., _TarPos.z * .6 + 1e-4));
    float facing = _TarPos.w == 0. ? .5 : smoothstep(.1, .9, dot(normalize(vPoint + 1e-4), towards));
    result = Lit(picture);
    result.rgb = mix(result.rgb, _RimColor.rgb * result.a, facing * _RimColor.a);
}
