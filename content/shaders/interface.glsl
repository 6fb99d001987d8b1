// Everything on a canvas, so that neighbours share a draw call. Each vertex says what it is (engine/ui/drawing/Painter.h).
const float toned = 1., letter = 2., silhouette = 3., light = 255.;
const vec3 ink = vec3(11., 15., 30.) / 255.;
const float middleGrey = 128. / 255.;

// Black is ink, middle grey is the colour itself, white is white. Black that can be seen through is a shadow, and stays black.
vec3 Toned(vec4 picture) {
    float grey = picture.g / max(picture.a, .001);
    vec3 dark = mix(ink * smoothstep(.5, 1., picture.a), vColour.rgb, min(grey / middleGrey, 1.));
    return mix(dark, vec3(1.), clamp((grey - middleGrey) / (1. - middleGrey), 0., 1.)) * picture.a;
}

void main() {
    vec4 picture = Picture();
    if (vFree == letter) picture = textureLod(own, vec3(vPlace, vPage), 0.).rrrr;
    if (vFree == silhouette) picture = picture.aaaa;

    result = vec4(vFree == toned ? Toned(picture) : picture.rgb * vColour.rgb, picture.a) * vColour.a;
    if (vFree == light) result.a = 0.;
}
