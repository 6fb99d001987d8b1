// A picture with a texture of its own. The row's values turn a point into a place on it: times xy, plus zw.
#pragma takes _Color _LightIntensity _BaseMap _BaseMap_ST

void main() {
    result = Lit(texture(tile, vPoint * vValues.xy + vValues.zw, sharper));
}
