// Finds what is bright enough to glow (step 0), and spreads it over ever smaller pictures (1) and back (2).
uniform int _Step = 0;
uniform vec4 _Filter = vec4(1, 0.5, 1, 0.5);
uniform float _BloomIntensity = 1;

vec4 Paint() {
    vec2 pixel = 0.5 / vec2(textureSize(_MainTex, 0));
    vec3 color = vec3(0);
    for (float x = -1.0; x <= 1.0; x += 2.0)
        for (float y = -1.0; y <= 1.0; y += 2.0) color += texture(_MainTex, uv + pixel * vec2(x, y)).rgb / 4.0;
    if (_Step == 0) {
        float brightness = max(max(color.r, color.g), color.b);
        float knee = clamp(brightness - _Filter.y, 0.0, _Filter.z);
        float glow = max(knee * knee * _Filter.w, brightness - _Filter.x);
        color *= _BloomIntensity * glow / max(brightness, 0.00001);
    }
    return vec4(color, 1);
}
