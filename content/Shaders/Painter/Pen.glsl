// A print that stays in a region of a part. The mask is as large as the canvas.
uniform sampler2D _MaskTex = white;
// 0 keeps it in the region of this colour; else it goes anywhere.
uniform float _IgnoreReferenceColor = 0.0;
uniform vec4 _ReferenceColor = vec4(1, 1, 1, 1);

vec4 Paint() {
    vec4 region = texelFetch(_MaskTex, ivec2(gl_FragCoord.xy), 0);
    vec3 off = abs(region.rgb - _ReferenceColor.rgb);
    // Around the part it may go on: only what lies in the part is seen, up to its very edge.
    if (_IgnoreReferenceColor < 0.5 && region.a > 0.1 && max(max(off.r, off.g), off.b) > 0.02) discard;
    return Picture() * tint;
}
