// A picture in a colour, with which it fades.
uniform vec4 _Color = vec4(1, 1, 1, 1);

vec4 Paint() { return Picture() * _Color * tint; }
