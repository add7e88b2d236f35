// A print that stays in the shape of a part. The mask is as large as the canvas.
uniform sampler2D _MaskTex = white;
// 0 also keeps it in the region of this colour, 1 only in the part, 2 lets it go anywhere.
uniform float _IgnoreReferenceColor = 0.0;
uniform vec4 _ReferenceColor = vec4(1, 1, 1, 1);

vec4 Paint() {
    vec4 region = texelFetch(_MaskTex, ivec2(gl_FragCoord.xy), 0);
    vec3 off = abs(region.rgb - _ReferenceColor.rgb);
    bool isOther = _IgnoreReferenceColor < 0.5 && max(max(off.r, off.g), off.b) > 0.02;
    if (_IgnoreReferenceColor < 1.5 && (region.a < 0.1 || isOther)) discard;
    return Picture() * tint;
}
