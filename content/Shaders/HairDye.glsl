// Dyes hair. All of it is drawn in browns; bows, beads and flowers between have other hues, and keep them.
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
// That of brown hair; paler hair gets a little less.
uniform float _Saturation = 0.6;
// Lifts what is dark more than what is light; 1 leaves it.
uniform float _Brightness = 1.0;
uniform float _Boost = 1.0;

vec3 ToHsv(vec3 color) {
    float value = max(color.r, max(color.g, color.b));
    float range = value - min(color.r, min(color.g, color.b));
    if (range <= 0.0) return vec3(0, 0, value);
    float hue = value == color.r   ? (color.g - color.b) / range
                : value == color.g ? 2.0 + (color.b - color.r) / range
                                   : 4.0 + (color.r - color.g) / range;
    return vec3(mod(hue * 60.0, 360.0), range / value, value);
}

vec3 ToRgb(vec3 hsv) {
    vec3 full = clamp(abs(mod(hsv.x / 60.0 + vec3(0, 4, 2), 6.0) - 3.0) - 1.0, 0.0, 1.0);
    return hsv.z * mix(vec3(1), full, hsv.y);
}

vec4 Paint() {
    vec4 drawn = Picture();
    vec3 hsv = ToHsv(drawn.rgb);
    // From berry to orange; but what is as red as a fire engine is one.
    float warmth = mod(hsv.x + 7.0, 360.0);
    bool isHair = hsv.y > 0.15 && warmth <= 38.0 && (warmth > 11.0 || hsv.z < 0.5);
    float up = clamp((uv.y + (uv.x - 0.5) * _Slope - _Offset) / _Width + 0.5, 0.0, 1.0);
    vec3 dyed = ToRgb(vec3(_Hue + mix(_GradientA, _GradientB, up), min(_Saturation * (0.7 + 0.5 * hsv.y), 1.0),
                           min((1.0 - pow(1.0 - hsv.z, _Brightness)) * _Boost, 1.0)));
    return vec4(mix(drawn.rgb, dyed, isHair ? 1.0 - _HSVRange : 0.0), drawn.a) * tint;
}
