// Lays the picture of all mirror images onto the floor. The row's values are the size of the screen.
#pragma takes _Color

void main() {
    result = Lit(texture(tile, gl_FragCoord.xy / vValues.xy));
}
