// A painting, and its newest strokes over it.
uniform sampler2D _TempTex = clear;

vec4 Paint() {
    vec4 below = Picture(), above = texture(_TempTex, uv);
    float left = below.a * (1.0 - above.a), alpha = above.a + left;
    vec3 color = (above.rgb * above.a + below.rgb * left) / max(alpha, 0.001);
    return vec4(color, alpha) * tint;
}
