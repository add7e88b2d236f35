// The light of the whole page, and what lamps take away from the dark.
uniform vec4 _GlobalColor = vec4(1);
uniform float _Intensity = 1;

vec4 Paint() {
    return vec4(1.0 - (1.0 - _GlobalColor.rgb) * (1.0 - clamp(Picture().rgb * _Intensity, 0.0, 1.0)), 1);
}
