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

vec4 Paint() {
    vec4 color = Picture(), spark = texture(_ParticleTex, uv * _ParticleTexScale.xy);
    float moment = sin(6.2832 * (_Seconds * _ParticleFrequency + spark.g) + _ParticlePhase);
    float light = spark.r * texture(_ParticleMaskTex, uv).r * _ParticleLight * pow(max(moment, 0.0), 4.0);
    return vec4(color.rgb + light, color.a * texture(_MaskTex, uv).a) * tint;
}
