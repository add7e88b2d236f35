// A drink in a glass, whose picture is the glass's inside. Its surface stays level when the glass is tilted.
// How full it is: nothing at 0, the whole picture at 1.
uniform float _Progress = 0.0;
uniform vec4 _Color1 = vec4(1, 1, 1, 1);
// The surface, how pale it is, and how broad one sees it.
uniform vec4 _Color0 = vec4(1, 1, 1, 1);
uniform float _TopSaturate = 0.4;
uniform float _UpSize = 0.233;
// In degrees: how far the glass is turned back.
uniform float _Angle = 0.0;

vec4 Paint() {
    vec4 inside = Picture() * tint;
    float turn = radians(_Angle);
    vec2 place = uv - 0.5;
    float height = dot(place, vec2(-sin(turn), cos(turn))) + 0.5, along = dot(place, vec2(cos(turn), sin(turn)));
    // One looks at it a little from above.
    float rim = 0.25 * _UpSize * sqrt(max(1.0 - 4.0 * along * along, 0.0));
    if (_Progress <= 0.0 || height > _Progress + rim) return vec4(0);
    float light = max(_Color0.r, max(_Color0.g, _Color0.b));
    vec3 surface = mix(vec3(light), _Color0.rgb, _TopSaturate);
    bool isSurface = height > _Progress - rim;
    return vec4(isSurface ? surface : _Color1.rgb, _Color1.a) * inside;
}
