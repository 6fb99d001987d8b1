// A screen pass that covers the picture in ink but for a round hole. Points run from 0 to 1 over the screen.
uniform vec2 _Center = vec2(0.5);
uniform float _Closed = 0;  // at 0 the hole touches the farthest corner; at 1 it is a sixth of the height across

void main() {
    vec2 size = vec2(textureSize(tile, 0));
    float radius = mix(length(max(_Center, 1. - _Center) * size), size.y / 12., _Closed);
    float ink = clamp(length((vPoint - _Center) * size) - radius + .5, 0., 1.);
    result = mix(texture(tile, vPoint), vec4(vec3(11., 15., 30.) / 255., 1.), ink);
}
