in vec3 place;
in vec3 worldNormal;
in vec3 local;
in vec3 localNormal;
flat in vec4 color;
flat in vec4 rim;
flat in vec4 flash;
flat in vec3 surface;

out vec4 result;

// Rows of blocks with joints; every second row is shifted. x: tone of the block, y: 1 in a joint.
vec2 Blocks(vec2 p, vec2 size, float joint, float shift)
{
    float row = floor(p.y / size.y);
    p.x += mod(row, 2.0) * size.x * shift;
    vec2 cell = floor(p / size);
    vec2 inner = (p - cell * size);
    vec2 edge = min(inner, size - inner);
    float blur = max(fwidth(p.x), fwidth(p.y)) + 1e-4;
    return vec2(Hash(cell + 7.3), 1.0 - smoothstep(joint - blur, joint + blur, min(edge.x, edge.y)));
}

vec3 Patterned(vec3 base, int pattern)
{
    vec3 n = abs(localNormal);
    vec2 p = n.y > max(n.x, n.z) ? local.xz : (n.x > n.z ? local.zy : local.xy);
    vec3 tone = base;
    if (pattern == 1) { // grass
        p = place.xz;
        float patches = Noise(p * 0.16) * 0.6 + Noise(p * 0.55 + 9.0) * 0.4;
        float tufts = Noise(vec2(p.x * 7.0 + p.y * 2.0, p.y * 7.0 - p.x * 2.0));
        tone = mix(base * vec3(0.80, 0.90, 0.86), base * vec3(1.22, 1.10, 0.92), smoothstep(0.25, 0.75, patches));
        tone *= 0.93 + 0.14 * tufts;
    } else if (pattern == 2) { // paving
        vec2 b = Blocks(p, vec2(0.9, 0.6), 0.018, 0.5);
        tone = mix(base * (0.90 + 0.18 * b.x), base * 0.72, b.y) * (0.97 + 0.06 * Noise(place.xz * 9.0));
    } else if (pattern == 3) { // sand
        p = place.xz;
        float ripple = sin(p.x * 3.0 + Noise(p * 0.7) * 7.0) * 0.5 + 0.5;
        tone = base * (0.92 + 0.08 * Noise(p * 0.5) + 0.05 * ripple + 0.04 * Hash(floor(p * 30.0)));
    } else if (pattern == 4) { // planks
        vec2 b = Blocks(p, vec2(2.4, 0.24), 0.010, 0.37);
        float grain = Noise(vec2(p.x * 2.5, p.y * 40.0 + b.x * 50.0));
        tone = mix(base * (0.84 + 0.22 * b.x + 0.10 * grain), base * 0.5, b.y);
    } else if (pattern == 5) { // bricks
        vec2 b = Blocks(p, vec2(0.44, 0.20), 0.014, 0.5);
        tone = mix(base * (0.84 + 0.28 * b.x), mix(base, vec3(0.85, 0.80, 0.74), 0.6), b.y);
    } else if (pattern == 6) { // roof tiles
        vec2 b = Blocks(p, vec2(0.34, 0.30), 0.012, 0.5);
        tone = mix(base * (0.86 + 0.2 * b.x), base * 0.55, b.y) * (0.82 + 0.25 * fract(p.y / 0.30));
    } else if (pattern == 7) { // stripes
        float s = fract(p.x / 0.5), blur = fwidth(p.x) * 2.0 + 1e-4;
        tone = mix(base, vec3(0.97), smoothstep(0.5 - blur, 0.5 + blur, s) * (1.0 - smoothstep(1.0 - blur, 1.0, s)));
    } else if (pattern == 8) { // checks
        vec2 c = floor(p / 0.7);
        tone = base * (mod(c.x + c.y, 2.0) < 0.5 ? 1.0 : 0.8);
    } else if (pattern == 9) { // asphalt: worn, gritty, mended here and there
        p = place.xz;
        float worn = Noise(p * 0.22) * 0.6 + Noise(p * 0.7 + 5.0) * 0.4;
        tone = base * (0.88 + 0.22 * smoothstep(0.25, 0.75, worn) + 0.07 * (Hash(floor(p * 14.0)) - 0.5));
        vec2 b = Blocks(p + 1.3, vec2(4.1, 2.3), 0.05, 0.41);
        tone *= b.x > 0.84 ? mix(0.93, 0.84, b.y) : 1.0;
    }
    return tone;
}

void main()
{
    float opacity = Opacity(color.a);
    vec3 n = normalize(worldNormal);
    vec3 toEye = normalize(Eye() - place);
    vec3 base = ToLinear(Patterned(color.rgb, int(surface.x + 0.5)));

    float facing = dot(n, sunDirection);
    float sun = smoothstep(-0.12, 0.75, facing) * SunShare(place, n);
    // Feet of things stand in a soft shade of their own, which ties them to the ground.
    float foot = mix(0.62 + 0.38 * smoothstep(0.0, 0.55, place.y), 1.0, smoothstep(0.6, 0.95, n.y));
    vec3 around = mix(ambientGround, ambientSky, n.y * 0.5 + 0.5) * foot;
    vec3 light = base * (around + sunColor * sun + LampLight(place, n));

    float gloss = surface.y;
    vec3 halfway = normalize(sunDirection + toEye);
    light += sunColor * sun * gloss * pow(max(dot(n, halfway), 0.0), mix(12.0, 90.0, gloss)) * 1.4;
    float edge = pow(1.0 - max(dot(n, toEye), 0.0), 3.0);
    light += ToLinear(rim.rgb) * edge * rim.a * (0.35 + 0.65 * max(n.y, 0.0) + 0.5 * sun);

    light = mix(light, base * 1.6, surface.z);
    light = mix(light, ToLinear(flash.rgb) * 1.5, flash.a);
    result = vec4(ToScreen(WithFog(light, place)), opacity);
}
