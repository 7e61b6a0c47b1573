// The light that falls on a surface.
uniform sampler2DShadow shadowMap;

float SunShare(vec3 place, vec3 normal)
{
    float share = 1.0;
    if (shadowTexel > 0.0) {
        // Moved off the surface by what the look-ups below reach, the more the flatter the light falls,
        // so that it does not shade itself.
        float facing = dot(normal, sunDirection);
        float lift = shadowTexelSize * (0.5 + 2.4 * sqrt(max(1.0 - facing * facing, 0.0)));
        vec4 inMap = shadowMatrix * vec4(place + normal * lift + sunDirection * 0.02, 1.0);
        vec3 p = inMap.xyz * 0.5 + 0.5;
        // Each look-up mixes four texels; five of them make the edge soft.
        const vec2 around[5] = vec2[5](vec2(0.0), vec2(-1.0, -0.4), vec2(0.4, -1.0), vec2(1.0, 0.4), vec2(-0.4, 1.0));
        float lit = 0.0;
        for (int i = 0; i < 5; ++i)
            lit += textureLod(shadowMap, vec3(p.xy + around[i] * shadowTexel * 1.3, p.z), 0.0);
        vec3 edge = min(p, 1.0 - p) * 12.0;
        share = mix(1.0, lit / 5.0, clamp(min(edge.x, min(edge.y, edge.z * 100.0)), 0.0, 1.0));
    }
    return share;
}

vec3 LampLight(vec3 place, vec3 normal)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < int(lampCount); ++i) {
        vec3 way = lampPlaces[i].xyz - place;
        float square = dot(way, way);
        float near = clamp(1.0 - square * lampPlaces[i].w, 0.0, 1.0);
        float facing = max(dot(normal, way) * inversesqrt(square + 1e-4), 0.0);
        sum += lampColors[i].rgb * (near * near * (0.35 + 0.65 * facing));
    }
    return sum;
}
