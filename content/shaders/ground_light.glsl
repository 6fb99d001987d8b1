// Light that an effect throws on the wet stones. Points run from -1 to 1.
#pragma takes _Color _LightIntensity

void main() {
    result = Lit(vec4(max(1. - length(vPoint), 0.)));
}
