// The light that falls on a surface.
uniform sampler2DShadow shadowMap;

float SunShare(vec3 place, vec3 normal)
{
    if (shadowTexel <= 0.0)
        return 1.0;
    // Moved off the surface, so that it does not shade itself.
    vec4 inMap = shadowMatrix * vec4(place + normal * 0.045 + sunDirection * 0.02, 1.0);
    vec3 p = inMap.xyz * 0.5 + 0.5;
    if (any(lessThan(p, vec3(0.0))) || any(greaterThan(p, vec3(1.0))))
        return 1.0;
    float lit = 0.0;
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y)
            lit += texture(shadowMap, vec3(p.xy + vec2(x, y) * shadowTexel * 1.25, p.z));
    vec2 edge = min(p.xy, 1.0 - p.xy) * 12.0;
    return mix(1.0, lit / 9.0, clamp(min(edge.x, edge.y), 0.0, 1.0));
}

vec3 LampLight(vec3 place, vec3 normal)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 6; ++i) {
        vec3 way = lampPlaces[i].xyz - place;
        float near = clamp(1.0 - dot(way, way) / (lampPlaces[i].w * lampPlaces[i].w), 0.0, 1.0);
        if (lampPlaces[i].w > 0.0 && near > 0.0)
            sum += lampColors[i] * (near * near * (0.35 + 0.65 * max(dot(normal, normalize(way)), 0.0)));
    }
    return sum;
}
