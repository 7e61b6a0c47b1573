// The light that falls on a surface.
uniform sampler2DShadow shadowMap;

float SunShare(vec3 place, vec3 normal)
{
    // Moved off the surface, the more the flatter the light falls, so that it does not shade itself.
    float lift = 0.035 + 0.08 * (1.0 - abs(dot(normal, sunDirection)));
    vec4 inMap = shadowMatrix * vec4(place + normal * lift + sunDirection * 0.02, 1.0);
    vec3 p = inMap.xyz * 0.5 + 0.5;
    float lit = 0.0;
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y)
            lit += textureLod(shadowMap, vec3(p.xy + vec2(x, y) * shadowTexel * 1.25, p.z), 0.0);
    vec3 edge = min(p, 1.0 - p) * 12.0;
    float known = shadowTexel > 0.0 ? clamp(min(edge.x, min(edge.y, edge.z * 100.0)), 0.0, 1.0) : 0.0;
    return mix(1.0, lit / 9.0, known);
}

vec3 LampLight(vec3 place, vec3 normal)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 6; ++i) {
        vec3 way = lampPlaces[i].xyz - place;
        float square = dot(way, way);
        float near = clamp(1.0 - square * lampPlaces[i].w, 0.0, 1.0);
        float facing = max(dot(normal, way) * inversesqrt(square + 1e-4), 0.0);
        sum += lampColors[i].rgb * (near * near * (0.35 + 0.65 * facing));
    }
    return sum;
}
