// Smears mirror images, more down than across. The row's values are the blur's width as a part of the picture.

vec4 Across(vec2 place) {
    vec2 side = vec2(vValues.x, 0.);
    return (texture(tile, place - side) + texture(tile, place + side)) * .5;
}

void main() {
    vec2 down = vec2(0., vValues.y);
    result = Across(vPoint) * .3 + (Across(vPoint - down * .8) + Across(vPoint + down * .8)) * .24 +
             (Across(vPoint - down * 1.75) + Across(vPoint + down * 1.75)) * .11;
}
