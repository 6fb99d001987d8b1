// A drawing on the stage; also its hit flash, hard shadow and mirror image. The row's first value is the least alpha that counts.
#pragma takes _Color _LightIntensity _BaseMap _BaseMap_ST

void main() {
    vec4 picture = Picture();
    // A plain band says where across it this pixel lies, for a smooth edge.
    float fromEdge = min(vPlace.y, 1. - vPlace.y) / max(fwidth(vPlace.y), 1e-6);
    if (vPage == 255. && vPlace.x > .5) picture *= min(fromEdge, 1.);
    // Where parts overlap only the first one counts, so a clear pixel must not claim its place.
    if (picture.a < vValues.x) discard;
    result = Lit(picture);
    result.a *= 1. - vFree / 255.;
}
