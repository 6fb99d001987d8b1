// The soft dark spot under whatever stands or flies. Points run from -1 to 1.
#pragma takes _Color

void main() {
    float away = length(vPoint);
    float strength = away < .55 ? mix(.75, .5, away / .55) : max(mix(.5, 0., (away - .55) / .45), 0.);
    result = Lit(vec4(strength));
}
