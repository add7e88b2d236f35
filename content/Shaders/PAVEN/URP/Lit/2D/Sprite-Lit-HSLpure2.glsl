// Gives drawn skin another colour. Skin is drawn in one light tone; cheeks and shadows keep what sets them apart from it.
uniform vec4 _ResultColor = vec4(1, 1, 1, 0);
// How rich it is. Beyond 1, more and more of it makes less and less of a difference: else all is glaring.
uniform float _SaturationParm = 1.0;
// Only what is as bright as this takes the colour: dark lines stay.
uniform float _HSVRangeMin = 0.45;
uniform float _HSVRangeMax = 1.0;
// A blush, from this height of the picture upwards.
uniform vec4 _MixColor = vec4(0, 0, 0, 1);
uniform float _OffsetY = 1.0;

const vec3 drawnSkin = vec3(1.0, 0.851, 0.729);

vec4 Paint() {
    vec4 drawn = Picture();
    float brightness = max(drawn.r, max(drawn.g, drawn.b));
    float takes = step(_HSVRangeMin, brightness) * step(brightness, _HSVRangeMax) * _ResultColor.a;
    vec3 skin = drawn.rgb / drawnSkin * _ResultColor.rgb;
    float gray = dot(skin, vec3(0.3, 0.59, 0.11));
    skin = clamp(mix(vec3(gray), skin, pow(_SaturationParm, 0.15)), 0.0, 1.0);
    vec3 color = mix(drawn.rgb, skin, takes);
    // On blue and green skin, red on top would be a bruise: there, cheeks are pink.
    float cheek = smoothstep(0.87, 0.92, drawn.b / max(drawn.g, 0.01)) * drawn.r * takes;
    float cold = clamp((max(_ResultColor.g, _ResultColor.b) - _ResultColor.r) * 5.0, 0.0, 1.0);
    color = mix(color, vec3(1.0, 0.62, 0.72), cheek * cold * 0.75);
    float blush = clamp((uv.y - _OffsetY) / max(1.0 - _OffsetY, 0.001), 0.0, 1.0);
    return vec4(mix(color, _MixColor.rgb, blush * 0.5), drawn.a) * tint;
}
