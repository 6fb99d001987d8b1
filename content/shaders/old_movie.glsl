// A screen pass that looks like a worn film. Points run from 0 to 1 over the screen.
uniform float _TimeX = 1;  // how fast the film runs
uniform float _SideFade = 1;
uniform float _NoiseFade = 1;
uniform float _Distortion = 0;  // how worn it is
uniform float _Shake = 0;
uniform float _Exposure = 0;
uniform float _Time = 0;

float Grain(vec2 cell) {
    return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
}

void main() {
    float frame = mod(floor(_Time * _TimeX * 16.), 512.);
    vec2 jump = (vec2(Grain(vec2(frame, 1.)), Grain(vec2(frame, 2.))) - .5) * _Shake;
    vec4 picture = texture(tile, clamp(vPoint + jump, .002, .998));

    float grey = pow(dot(picture.rgb, vec3(.299, .587, .114)), .9) * 1.1;
    grey += (Grain(floor(vPoint * vec2(480., 270.)) / 97. + frame) - .5) * .12 * _NoiseFade;
    grey += .25 * step(abs(vPoint.x - Grain(vec2(frame, 3.))), .0008);
    grey *= 1. + _Exposure * (Grain(vec2(frame, 4.)) - .3) * .4;
    grey *= 1. - clamp(dot(vPoint - .5, vPoint - .5) * 1.6 * _SideFade, 0., 1.);
    // Warm colours and the heroes' cyan, lime and rose were painted on by hand, so that they stay as clear as without the film.
    float painted = max(smoothstep(.3, .6, max(picture.r, picture.g) - picture.b), smoothstep(.28, .42, abs(picture.r - picture.g)));
    result = vec4(mix(picture.rgb, grey * vec3(1.08, .96, .76), _Distortion * (1. - .9 * painted)), picture.a);
}
