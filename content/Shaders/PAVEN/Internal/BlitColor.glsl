// A picture as it is.
vec4 Paint() { return Picture(); }
