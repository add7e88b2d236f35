// Food that was dipped in chocolate. Some has a picture of its own for that; the rest is coated.
uniform sampler2D _Coat = clear;
uniform float _IsWhole = 0.0;

vec4 Paint() {
    vec4 food = Picture() * tint, coat = texture(_Coat, uv);
    if (_IsWhole > 0.5) return coat * tint;
    float light = dot(food.rgb, vec3(0.3, 0.59, 0.11));
    vec3 chocolate = mix(vec3(0.27, 0.14, 0.1), vec3(0.62, 0.38, 0.27), light);
    return vec4(mix(chocolate, coat.rgb, coat.a), food.a);
}
