// Chocolate that runs down three steps, each broader than the one above it: lighter streaks with round ends.
// It is made for the picture "FountainFlow".
uniform vec4 _Light = vec4(1, 1, 1, 1);
// How fast, and how far by now.
uniform float _Speed = 1.0;
uniform float _Way = 0.0;

vec4 Paint() {
    vec4 under = Picture() * tint;
    // In the picture's own pixels, from its middle and its lower edge.
    vec2 place = vec2(uv.x - 0.5, uv.y) * vec2(128, 230);
    // The rims are round, and one sees them from above.
    vec2 bent = sqrt(max(1.0 - place.x * place.x / vec2(63 * 63, 43 * 43), 0.0)) * vec2(14, 10);
    float tier = place.y < 87.0 - bent.x ? 0.0 : place.y < 151.0 - bent.y ? 1.0 : 2.0;
    float halfWidth = 63.0 - 20.0 * tier, columns = 9.0 - 2.0 * tier;
    // Streaks are closer to each other at the sides, as on anything round.
    float around = asin(clamp(place.x / halfWidth, -1.0, 1.0)) / 3.1416 + 0.5;
    float column = floor(around * columns), chance = fract(sin(column * 12.99 + tier * 4.1) * 437.58);
    float across = (fract(around * columns) - 0.5) * 12.0;
    const float period = 58.0;
    float along = (fract(place.y / period + _Way * (0.8 + 0.4 * chance) + chance * 7.0) - 0.5) * period;
    float away = length(vec2(across, max(abs(along) - 6.0 - 12.0 * chance, 0.0)));
    return vec4(mix(under.rgb, _Light.rgb, _Light.a * (1.0 - smoothstep(2.6, 3.8, away))), under.a);
}
