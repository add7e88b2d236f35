// Softens a picture where _ClipTex is bright.
uniform sampler2D _ClipTex = white;
uniform float _BlurStrength = 1;
uniform float _BlurStep = 1;
uniform float _RenderScale = 1;

vec4 Paint() {
    vec2 pixel = _BlurStep * _RenderScale / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0);
    for (float x = -1.0; x <= 1.0; x++)
        for (float y = -1.0; y <= 1.0; y++)
            sum += texture(_MainTex, uv + pixel * vec2(x, y)).rgb * (2.0 - abs(x)) * (2.0 - abs(y));
    return vec4(sum / 16.0, min(texture(_ClipTex, uv).r * _BlurStrength, 1.0));
}
