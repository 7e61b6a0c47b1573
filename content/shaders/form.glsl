// Builds a form's surface from its base mesh: a corner to start from and a way to round it off,
// so that one mesh serves every size and rounding.
in vec4 vertex; // the corner: -1, 0 or 1 along each axis
in vec3 normal;
in vec4 uv0; // rows of the world matrix
in vec4 uv1;
in vec4 uv2;
in vec4 uv3; // half the size; pattern, plus 0.5 when it casts no shadow, plus 16 times its beat
in vec4 uv4; // rounding along each axis; gloss
in vec4 uv5; // width and depth at the top, lean, glow

uniform mat4 viewProjection;

void BuildForm(float growth, out vec3 local, out vec3 localNormal, out vec3 place, out vec3 worldNormal)
{
    vec3 rounding = max(uv4.xyz, 1e-4);
    localNormal = normalize(normal / rounding);
    local = vertex.xyz * (uv3.xyz - uv4.xyz) + normal * uv4.xyz;

    float height = max(uv3.y, 1e-4);
    float up = clamp(local.y / height * 0.5 + 0.5, 0.0, 1.0);
    vec2 slope = (uv5.xy - 1.0) / (2.0 * height);
    float leanSlope = uv5.z / (2.0 * height);
    vec2 wide = max(mix(vec2(1.0), uv5.xy, up), 0.002);
    vec3 n = localNormal;
    localNormal = normalize(vec3(n.x * wide.y,
                                 wide.x * wide.y * n.y - wide.y * slope.x * local.x * n.x -
                                     wide.x * (local.z * slope.y + leanSlope) * n.z,
                                 n.z * wide.x));
    local.xz *= wide;
    local.z += uv5.z * up;

    vec3 scale = vec3(length(vec3(uv0.x, uv1.x, uv2.x)), length(vec3(uv0.y, uv1.y, uv2.y)),
                      length(vec3(uv0.z, uv1.z, uv2.z)));
    vec3 turned = localNormal / max(scale * scale, 1e-8);
    worldNormal = normalize(vec3(dot(uv0.xyz, turned), dot(uv1.xyz, turned), dot(uv2.xyz, turned)));
    vec4 p = vec4(local, 1.0);
    place = vec3(dot(uv0, p), dot(uv1, p), dot(uv2, p)) + worldNormal * growth;
    local *= scale;
    // Who has a beat hops on it, now higher, now lower, and rests between.
    float beat = floor(uv3.w / 16.0);
    if (beat > 0.0)
        place.y += 0.22 * abs(sin(time * 6.0 + beat * 2.3)) * smoothstep(0.1, 0.9, sin(time * 0.9 + beat * 1.7));
}
