// Four colours that pass into each other, from the first at the top to the last at the bottom.
uniform vec4 _C1 = vec4(1);
uniform vec4 _C2 = vec4(1);
uniform vec4 _C3 = vec4(1);
uniform vec4 _C4 = vec4(1);
// How far from the top each of them lies, from 0 to 1.
uniform vec4 _Places = vec4(0, 0.33, 0.67, 1);
// Where down is.
uniform vec2 _Direction = vec2(0, -1);

vec4 Paint() {
    float depth = dot(uv - 0.5, _Direction) + 0.5;
    vec3 passed = clamp((depth - _Places.xyz) / (_Places.yzw - _Places.xyz), 0.0, 1.0);
    return mix(mix(mix(_C1, _C2, passed.x), _C3, passed.y), _C4, passed.z) * tint;
}
