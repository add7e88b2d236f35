// Food on the grill: first it gets brown stripes, then it burns.
uniform float _Progress0 = 0.0;
uniform float _Progress1 = 0.0;
uniform sampler2D _Marks = clear;

vec4 Paint() {
    vec4 raw = Picture() * tint;
    vec4 marks = texture(_Marks, uv);
    vec3 brown = mix(raw.rgb * vec3(0.86, 0.66, 0.46), marks.rgb, marks.a * 0.8);
    vec3 cooked = mix(raw.rgb, brown, _Progress0);
    float light = dot(cooked, vec3(0.3, 0.59, 0.11));
    return vec4(mix(cooked, vec3(0.13, 0.11, 0.12) + 0.16 * light, _Progress1), raw.a);
}
