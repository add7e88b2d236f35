// Adds a picture to what glows around it.
uniform sampler2D _SourceTex = clear;
uniform float _BloomIntensity = 1;
uniform float _GlobalIntensity = 1;

vec4 Paint() {
    return vec4((Picture().rgb * _BloomIntensity + texture(_SourceTex, uv).rgb) * _GlobalIntensity, 1);
}
