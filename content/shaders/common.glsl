// Stands in front of every program. The world's own axes are left-handed (z forward), the
// camera's matrices are not: clip positions come from ToClip alone.
uniform vec3 sunDirection;  // towards the sun
uniform vec3 sunColor;
uniform vec3 ambientSky;
uniform vec3 ambientGround;
uniform vec3 fogColor;
uniform vec2 fogRange;
uniform vec3 skyTop;
uniform mat4 shadowMatrix;
uniform float shadowTexel; // its share of the map; 0 without shadows
uniform float shadowTexelSize; // metres
uniform float lampCount;
uniform vec4 lampPlaces[6]; // w is 1 / range²
uniform vec4 lampColors[6];
uniform vec3 eyeMirrored;  // with the camera's z
uniform float time;

vec4 ToClip(mat4 viewProjection, vec3 place)
{
    return viewProjection * vec4(place.xy, -place.z, 1.0);
}

vec3 Eye()
{
    return eyeMirrored * vec3(1.0, 1.0, -1.0);
}

vec3 ToLinear(vec3 color)
{
    return color * color * (0.7 + 0.3 * color);
}

// Back to the screen's curve; bright light bends towards white instead of being cut off.
vec3 ToScreen(vec3 light)
{
    vec3 bent = light * (1.0 + light * 0.12) / (1.0 + light * 0.28);
    return pow(max(bent, 0.0), vec3(1.0 / 2.15));
}

float Hash(vec2 p)
{
    vec3 q = fract(vec3(p.xyx) * 0.1031);
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

float Noise(vec2 p)
{
    vec2 cell = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(Hash(cell), Hash(cell + vec2(1, 0)), f.x),
               mix(Hash(cell + vec2(0, 1)), Hash(cell + vec2(1, 1)), f.x), f.y);
}

vec3 WithFog(vec3 light, vec3 place)
{
    float share = clamp((distance(place, Eye()) - fogRange.x) / (fogRange.y - fogRange.x), 0.0, 1.0);
    return mix(light, fogColor, share * share * (3.0 - 2.0 * share));
}
