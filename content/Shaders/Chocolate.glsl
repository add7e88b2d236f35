// Food that was dipped in chocolate. Some has a picture of its own for that; the rest is coated up to a height,
// and one still sees its folds.
uniform sampler2D _Coat = clear;
uniform float _IsWhole = 0.0;
uniform float _Height = 0.62;

vec4 Paint() {
    vec4 food = Picture() * tint;
    if (_IsWhole > 0.5) return texture(_Coat, uv) * tint;
    if (uv.y > _Height) return food;
    vec4 coat = texture(_Coat, vec2(uv.x, uv.y / _Height));
    float light = dot(food.rgb, vec3(0.3, 0.59, 0.11));
    return vec4(mix(food.rgb, coat.rgb * tint.rgb * (0.84 + 0.24 * light), coat.a), food.a);
}
