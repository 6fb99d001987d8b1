// Darkens the corners of the stage. Points run from 0 to 1 over the screen.
#pragma takes _Color

void main() {
    result = Lit(vec4(clamp(distance(vPoint, vec2(.5, .48)) / .72 * 2. - 1., 0., 1.)));
}
