// An arc of which only a part is there: nothing at -1, all of it at 1. It grows from its left foot.
uniform float _Progress = 1;

vec4 Paint() {
    // From 0 at the left foot to 1 at the right one.
    float along = 1.0 - atan(uv.y, 2.0 * uv.x - 1.0) / 3.14159;
    float end = (_Progress + 1.0) * 0.6;
    return Picture() * tint * vec4(1, 1, 1, clamp((end - along) / 0.2, 0.0, 1.0));
}
