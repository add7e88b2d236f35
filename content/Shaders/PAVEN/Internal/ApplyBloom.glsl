// Adds a picture to what glows around it.
uniform float _BloomIntensity = 1;

vec4 Paint() { return vec4(Picture().rgb * _BloomIntensity, 1); }
