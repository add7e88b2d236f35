// A painting in the shape of its mask, which sparkles where it was painted with glitter.
uniform sampler2D _MaskTex = white;
uniform sampler2D _ParticleMaskTex = black;
// Red is how bright a spark can be, green when it has its moment.
uniform sampler2D _ParticleTex = black;
uniform vec4 _ParticleTexScale = vec4(1, 1, 0, 0);
uniform float _ParticlePhase = 0.0;
uniform float _ParticleFrequency = 1.0;
uniform float _ParticleLight = 1.0;
uniform float _Seconds = 0.0;

// The mask is not filtered, so that its regions keep apart. Its edge is smooth all the same: of the texels
// around, those in the part give their colour, the nearer the more, and say how much of the part is here.
vec4 Around() {
    vec2 size = vec2(textureSize(_MaskTex, 0)), texel = floor(uv * size), off = uv * size - texel - 0.5;
    vec4 sum = vec4(0.0);
    for (int y = -1; y <= 1; y++) {
        for (int x = -1; x <= 1; x++) {
            vec2 away = abs(vec2(x, y) - off), far = max(1.5 - away, 0.0);
            vec2 weight = mix(0.5 * far * far, 0.75 - away * away, step(away, vec2(0.5)));
            vec2 at = (texel + 0.5 + vec2(x, y)) / size;
            sum += weight.x * weight.y * texture(_MaskTex, at).a * vec4(texture(_MainTex, at).rgb, 1.0);
        }
    }
    return sum;
}

vec4 Paint() {
    vec4 color = Picture(), spark = texture(_ParticleTex, uv * _ParticleTexScale.xy);
    float moment = sin(6.2832 * (_Seconds * _ParticleFrequency + spark.g) + _ParticlePhase);
    float light = spark.r * texture(_ParticleMaskTex, uv).r * _ParticleLight * pow(max(moment, 0.0), 4.0);
    vec4 around = Around();
    if (around.a < 0.99) color.rgb = around.rgb / max(around.a, 0.001);
    // Below the line around the part there must be no pale seam.
    return vec4(color.rgb + light, color.a * clamp(1.35 * around.a - 0.13, 0.0, 1.0)) * tint;
}
