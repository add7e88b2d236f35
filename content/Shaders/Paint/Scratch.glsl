// Another picture comes out wherever this one is solid.
uniform sampler2D _ScratchTex = white;
uniform vec4 _BrushColor = vec4(1, 1, 1, 1);

vec4 Paint() {
    vec4 other = texture(_ScratchTex, uv);
    return vec4(other.rgb * _BrushColor.rgb, other.a * Picture().a);
}
