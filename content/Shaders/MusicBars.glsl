// Music inside the shape of a picture: bars, the low notes in the middle, and its wave before them.
uniform float _Spectrum[64];
uniform float _Waves[64];
uniform vec4 _Low = vec4(1, 1, 1, 1);
uniform vec4 _High = vec4(1, 1, 1, 1);
uniform vec4 _Back = vec4(1, 1, 1, 0.25);

vec4 Paint() {
    vec4 shape = Picture() * tint;
    // Eight bars to each side, each of higher and broader bands than the one before.
    float place = abs(uv.x - 0.5) * 16.0;
    int first = int(exp2(floor(place) * 0.8)) - 1;
    float level = 0.0;
    for (int i = 0; i < 4; i++) level = max(level, _Spectrum[min(first + i, 63)]);
    bool isBar = fract(place) < 0.8 && uv.y < 0.1 + 0.85 * sqrt(level) && level > 0.0;
    float wave = _Waves[int(clamp(uv.x, 0.0, 0.999) * 64.0)];
    bool isWave = abs(uv.y - wave) < 0.012 && wave > 0.0;
    vec4 color = isWave ? vec4(1) : isBar ? mix(_Low, _High, uv.y) : _Back;
    return color * shape;
}
