// A cover with a hole in it. The centre counts from the middle of the cover, whose own size follows it.
uniform float _HalfWidth = 0.0;
uniform float _HalfHeight = 0.0;
uniform vec4 _Center = vec4(0, 0, 1, 1);
uniform float _Size = 1.0;

vec4 Paint() {
    vec2 place = (uv - 0.5) * _Center.zw - _Center.xy;
    vec2 outside = abs(place) - vec2(_HalfWidth, _HalfHeight) * _Size;
    // The edge is one unit soft.
    float cover = clamp(max(outside.x, outside.y) + 0.5, 0.0, 1.0);
    return Picture() * tint * vec4(1, 1, 1, cover);
}
