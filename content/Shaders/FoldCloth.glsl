// Cloth that folds: a shadow lies along the fold, between two heights of the picture.
uniform float _ShadowTop = 0.0;
uniform float _ShadowBottom = 0.0;
// What shows behind the cloth: how much of its edge lies in the shade.
uniform float _Shade = 0.0;
// White cloth looks dirty in grey.
const vec3 shade = vec3(0.62, 0.58, 0.8);

vec4 Paint() {
    vec4 color = Picture() * tint;
    float shadow = _ShadowTop > _ShadowBottom && uv.y > _ShadowBottom && uv.y < _ShadowTop
                       ? (_ShadowTop - uv.y) / (_ShadowTop - _ShadowBottom) : 0.0;
    return vec4(color.rgb * mix(vec3(1.0), shade, max(_Shade, 0.7 * shadow)), color.a);
}
