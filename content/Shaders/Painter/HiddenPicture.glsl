// The same as Pen, but a picture comes out under the print: so much of it lies on the canvas.
uniform vec4 _CanvasSize = vec4(1, 1, 0, 0);
uniform sampler2D _SourceTex = white;
uniform vec4 _SourceTexSize = vec4(1, 1, 0, 0);
uniform sampler2D _MaskTex = white;
uniform float _IgnoreReferenceColor = 2.0;
uniform vec4 _ReferenceColor = vec4(1, 1, 1, 1);

vec4 Paint() {
    vec4 region = texelFetch(_MaskTex, ivec2(gl_FragCoord.xy), 0);
    vec3 off = abs(region.rgb - _ReferenceColor.rgb);
    // Around the part it may go on: only what lies in the part is seen, up to its very edge.
    if (_IgnoreReferenceColor < 0.5 && region.a > 0.1 && max(max(off.r, off.g), off.b) > 0.02) discard;
    return Picture() * tint * texture(_SourceTex, gl_FragCoord.xy / _CanvasSize.xy * _SourceTexSize.xy);
}
