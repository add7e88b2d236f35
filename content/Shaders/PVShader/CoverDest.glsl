// One colour, whatever the picture shows.
vec4 Paint() { return tint; }
