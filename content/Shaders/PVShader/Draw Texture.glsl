// A print of the brush on a drawing board, in the colour of the pen.
vec4 Paint() { return Picture() * tint; }
