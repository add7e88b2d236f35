// Cloth that folds: a shadow lies along the fold, between two heights of the picture.
uniform float _ShadowTop = 0.0;
uniform float _ShadowBottom = 0.0;
// What shows behind the cloth: how much darker its edge is.
uniform float _Shade = 0.0;

vec4 Paint() {
    vec4 color = Picture() * tint;
    float shadow = _ShadowTop > _ShadowBottom && uv.y > _ShadowBottom && uv.y < _ShadowTop
                       ? (_ShadowTop - uv.y) / (_ShadowTop - _ShadowBottom) : 0.0;
    return vec4(color.rgb * (1.0 - max(_Shade, 0.3 * shadow)), color.a);
}
