// A print of a brush; only where the mask has the colour that was touched.
uniform vec4 _CanvasSize = vec4(1, 1, 0, 0);
uniform sampler2D _MaskTex = white;
uniform vec4 _ReferenceColor = vec4(1, 1, 1, 1);
// 0 keeps to the region of that colour, 1 to the whole part, 2 to nothing.
uniform float _IgnoreReferenceColor = 2.0;
// What comes out under the brush, and how much of it the canvas shows.
uniform sampler2D _SourceTex = white;
uniform vec4 _SourceTexSize = vec4(1, 1, 0, 0);

vec4 Paint() {
    vec2 place = gl_FragCoord.xy / _CanvasSize.xy;
    if (_IgnoreReferenceColor < 1.5) {
        vec4 region = texture(_MaskTex, place);
        vec3 off = abs(region.rgb - _ReferenceColor.rgb);
        bool other = _IgnoreReferenceColor < 0.5 && max(max(off.r, off.g), off.b) > 0.02;
        if (region.a < 0.1 || other) discard;
    }
    return Picture() * tint * texture(_SourceTex, place * _SourceTexSize.xy);
}
