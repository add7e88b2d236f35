// Four colours that pass into each other, from the first at the top to the last at the bottom. The third one is the
// horizon's.
uniform vec4 _C1 = vec4(1);
uniform vec4 _C2 = vec4(1);
uniform vec4 _C3 = vec4(1);
uniform vec4 _C4 = vec4(1);
// Where down is.
uniform vec2 _Direction = vec2(0, -1);

// How far from the top each of them lies, from 0 to 1. They are constant, because dividing by them takes time.
const vec4 places = vec4(0, 0.3, 0.48, 1);

vec4 Paint() {
    float depth = dot(uv - 0.5, _Direction) + 0.5;
    vec3 passed = clamp((depth - places.xyz) / (places.yzw - places.xyz), 0.0, 1.0);
    return vec4(mix(mix(mix(_C1.rgb, _C2.rgb, passed.x), _C3.rgb, passed.y), _C4.rgb, passed.z), 1);
}
