// Spots of light that wander over a picture, one row to the left and the next to the right.
// How many there are, from side to side and from top to bottom, and how large they are beside their distance.
uniform vec4 _Spots = vec4(4, 4, 0.3, 0);
uniform vec4 _Light = vec4(1, 1, 1, 0.5);
// How fast, and how far by now.
uniform float _Speed = 0.3;
uniform float _Way = 0.0;

vec4 Paint() {
    vec4 under = Picture() * tint;
    vec2 place = uv * _Spots.xy;
    float row = floor(place.y);
    place.x += mod(row, 2.0) < 1.0 ? _Way + 0.3 * row : 0.3 * row - _Way;
    float away = length(fract(place) - 0.5);
    float light = _Light.a * (1.0 - smoothstep(_Spots.z * 0.7, _Spots.z, away));
    return vec4(mix(under.rgb, _Light.rgb, light), under.a);
}
