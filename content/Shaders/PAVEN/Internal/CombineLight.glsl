// The light of the whole page, and that of its lamps: the picture tells how much, _ViewTex in which colour.
uniform sampler2D _ViewTex = clear;
uniform vec4 _GlobalColor = vec4(1);
uniform float _LightIntensity = 1;

vec4 Paint() {
    vec3 light = texture(_ViewTex, uv).rgb;
    float brightest = max(max(light.r, light.g), light.b);
    // What only glows, beyond the light itself, has no colour.
    vec3 hue = brightest > 0.0 ? light / brightest : vec3(1);
    // It takes away from the dark, so that it never ends at an edge.
    vec3 dark = (1.0 - _GlobalColor.rgb) * (1.0 - clamp(hue * Picture().rgb * _LightIntensity, 0.0, 1.0));
    return vec4(1.0 - dark, 1);
}
