// Gives a picture one colour, but leaves its light and shade: lips.
uniform vec4 _ResultColor = vec4(1, 1, 1, 0);
// How much of it stays as it was drawn.
uniform float _HSVRange = 1.0;

vec4 Paint() {
    vec4 drawn = Picture();
    float light = max(drawn.r, max(drawn.g, drawn.b));
    vec3 color = mix(drawn.rgb, _ResultColor.rgb * light, _ResultColor.a * (1.0 - _HSVRange));
    return vec4(color, drawn.a) * tint;
}
