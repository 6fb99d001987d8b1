// A drawing on the stage; also its hit flash, hard shadow and mirror image. The row's first value is the least alpha that counts.
#pragma takes _Color _LightIntensity _BaseMap _BaseMap_ST

void main() {
    vec4 picture = Picture();
    // Where parts overlap only the first one counts, so a clear pixel must not claim its place.
    if (picture.a < vValues.x) discard;
    result = Lit(picture);
    result.a *= 1. - vFree / 255.;
}
