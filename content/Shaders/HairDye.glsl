// Dyes hair. Most of it is drawn in browns; bows, beads and flowers between have other hues, and keep them. Clips in dark
// hair are drawn in the part above it, like "faDQL" above "faD": in one picture, their edges mix with it and would stay dark.
// Hair covers much of the screen: without a GPU, each power and modulo can be felt.
uniform float _HSVRange = 1.0;
// The new hue, and how many degrees further it is at the tips and at the top.
uniform float _Hue = 0.0;
uniform float _GradientA = 0.0;
uniform float _GradientB = 0.0;
// Where the middle between the two lies, how long the way is, and how far it rises to the right. The hair reaches from 0
// to 1.
uniform float _Offset = 0.5;
uniform float _Width = 1.0;
uniform float _Slope = 0.0;
uniform float _Saturation = 0.6;
// Lights are brighter and paler, shades darker.
uniform float _Brightness = 0.9;

// No dye, but a colour that grows: how much more its shades tell than a dye's. Hair that is drawn in that very colour stays
// as it is, and so does what grows on nobody, like grass.
uniform float _Grown = 0.0;

// Hair of another colour: its hue, saturation and brightness, and by how many degrees the hue may differ. 0: it is brown.
uniform vec4 _Own = vec4(0.0);

vec3 ToHsv(vec3 color) {
    float value = max(color.r, max(color.g, color.b));
    float range = value - min(color.r, min(color.g, color.b));
    if (range <= 0.0) return vec3(0, 0, value);
    float hue = value == color.r   ? (color.g - color.b) / range
                : value == color.g ? 2.0 + (color.b - color.r) / range
                                   : 4.0 + (color.r - color.g) / range;
    return vec3((hue < 0.0 ? hue + 6.0 : hue) * 60.0, range / value, value);
}

vec3 ToRgb(vec3 hsv) {
    vec3 full = clamp(abs(mod(hsv.x / 60.0 + vec3(0, 4, 2), 6.0) - 3.0) - 1.0, 0.0, 1.0);
    return hsv.z * mix(vec3(1), full, hsv.y);
}

vec4 Paint() {
    vec4 drawn = Picture();
    vec3 hsv = ToHsv(drawn.rgb);
    // From berry to orange; but what is as red as a fire engine is one.
    float warmth = hsv.x < 349.0 ? hsv.x + 11.0 : hsv.x - 349.0;
    // At the edge of the picture little is left of a colour to tell.
    float clear = 1.0 - drawn.a, doubt = clear * 60.0;
    // Yellow that is half clear is still no hair: a pineapple or a ribbon would get a dark rim.
    bool isHair = hsv.y > 0.15 * drawn.a && warmth <= 42.0 + doubt * clear * clear * clear * clear && (warmth > 15.0 - doubt || hsv.z < 0.5);
    if (_Own.w > 0.0) {
        float way = abs(hsv.x - _Own.x);
        isHair = min(way, 360.0 - way) <= _Own.w + doubt && hsv.y > _Own.y * 0.5 * drawn.a && hsv.y < _Own.y * 1.8 + clear;
    }
    float up = clamp((uv.y + (uv.x - 0.5) * _Slope - _Offset) / _Width + 0.5, 0.0, 1.0);
    // Hair is drawn in ginger, brown, plum or black: the brightness of each, and how much its shades tell. Where
    // it is pale, something in the hair begins.
    vec2 own = hsv.y > 0.5   ? mix(vec2(0.48, 0.45), vec2(0.89, 1.2), smoothstep(0.62, 0.78, hsv.z))
             : hsv.z > 0.5   ? vec2(hsv.z, 1.0)
             : warmth < 14.0 ? vec2(0.33, 0.4)
                             : vec2(0.23, 0.35);
    if (_Own.w > 0.0) own = vec2(_Own.z, 1.0);
    // How much brighter it is drawn here than its own colour, as a power of two.
    float shade = own.y * log2(max(hsv.z, 0.001) / own.x);
    bool grows = _Grown > 0.0;
    float pale = exp2(grows ? shade : shade * 2.0), light = exp2(grows ? shade * _Grown : shade);
    vec3 dyed = ToRgb(vec3(_Hue + mix(_GradientA, _GradientB, up), _Saturation / max(pale, 1.0), min(_Brightness * light, 1.0)));
    float hair = !isHair ? 0.0 : _Own.w == 0.0 && hsv.y < 0.5 && hsv.z > 0.5 ? hsv.y / 0.5 : 1.0;
    if (grows) {
        // The shadow on the forehead is no hair either.
        bool isLeft = _Own.w > 0.0 || hair < 1.0 || drawn.a < 0.3;
        hair = isLeft ? 0.0 : smoothstep(0.03, 0.08, abs(own.x - _Brightness));
    }
    return vec4(mix(drawn.rgb, dyed, hair * (1.0 - _HSVRange)), drawn.a) * tint;
}
