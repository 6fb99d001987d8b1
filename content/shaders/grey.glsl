// A screen pass that drains the colours. Points run from 0 to 1 over the screen.

uniform float _Grey = 0;

float Is(vec3 colour, vec3 accent) { return 1. - smoothstep(.08, .2, distance(colour, accent)); }

void main() {
    vec4 picture = texture(tile, vPoint);
    // The cyan, lime and rose of the heroes' outlines stay, so that a crowd doesn't hide who has fallen.
    float outline = max(Is(picture.rgb, vec3(.42, .93, 1.)), max(Is(picture.rgb, vec3(.71, .93, .35)), Is(picture.rgb, vec3(1., .56, .78))));
    result = vec4(mix(picture.rgb, vec3(dot(picture.rgb, vec3(.299, .587, .114))), _Grey * (1. - outline)), picture.a);
}
