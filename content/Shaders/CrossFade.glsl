// One picture fades into another.
uniform sampler2D _ToTex;
uniform float _Progress = 0.0;

vec4 Paint() { return mix(Picture(), texture(_ToTex, uv), clamp(_Progress, 0.0, 1.0)) * tint; }
