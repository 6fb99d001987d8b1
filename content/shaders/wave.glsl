// A drawing that wavers like smoke or crackles like a spark, and burns away as it fades. Points are its own units: pixels for a Cutout.
#pragma takes _Color _LightIntensity
uniform vec4 _OriginOffset = vec4(0);         // y: the height in metres below which it stands still
uniform vec4 _SmokeOut = vec4(3, 7, 0, 0);    // pixels of sway, waves a metre, travel; w is the phase
uniform vec4 _ElectricOut = vec4(0);          // x and y: pixels by which its bands jump; z turns the bands, in degrees
uniform float _Fade = 1;

float Grain(vec2 cell) {
    return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
}

void main() {
    vec2 metres = vPoint / 100.;
    float free = clamp(metres.y - _OriginOffset.y + .5, 0., 1.);
    vec2 shift = vec2(sin(metres.y * _SmokeOut.y + _SmokeOut.z + _SmokeOut.w) * _SmokeOut.x * free, 0.);

    float turn = radians(_ElectricOut.z);
    shift += _ElectricOut.xy * (Grain(vec2(floor(dot(metres, vec2(sin(turn), cos(turn))) * 8.), _SmokeOut.w)) * 2. - 1.);

    // Its neighbours on the page are near, so the picture is read only a little way off.
    vec4 picture = texture(pages, vec3(vPlace + clamp(shift, -4., 4.) / 2048., vPage), sharper);
    if (vPage == 255.) picture = vec4(1.);
    result = Lit(picture) * step(Grain(floor(metres * 9.) + _SmokeOut.w), _Fade - .001);
}
