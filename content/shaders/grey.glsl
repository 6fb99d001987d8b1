// A screen pass that drains the colours. Points run from 0 to 1 over the screen.

uniform float _Grey = 0;

void main() {
    vec4 picture = texture(tile, vPoint);
    result = vec4(mix(picture.rgb, vec3(dot(picture.rgb, vec3(.299, .587, .114))), _Grey), picture.a);
}
