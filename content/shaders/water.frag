in vec3 place;
in vec2 middle;
flat in vec2 halfSize;
flat in vec2 nature;
flat in vec4 color;
out vec4 result;

float Height(vec2 p)
{
    return (Noise(p * 1.3 + vec2(time * 0.35, time * 0.2)) + Noise(p * 2.9 - vec2(time * 0.5, -time * 0.3)) * 0.5);
}

void main()
{
    float bank = nature.x > 0.5 ? halfSize.x - length(middle)
                                : min(halfSize.x - abs(middle.x), halfSize.y - abs(middle.y));
    if (bank < 0.0)
        discard;
    vec2 p = place.xz;
    float h = Height(p);
    vec2 slope = vec2(Height(p + vec2(0.08, 0.0)) - h, Height(p + vec2(0.0, 0.08)) - h) / 0.08;
    vec3 n = normalize(vec3(-slope.x * 0.16 * nature.y, 1.0, -slope.y * 0.16 * nature.y));
    vec3 toEye = normalize(Eye() - place);
    float sun = SunShare(place, vec3(0.0, 1.0, 0.0));
    float mirror = 0.06 + 0.6 * pow(1.0 - max(dot(n, toEye), 0.0), 4.0);

    vec3 deep = ToLinear(color.rgb) * (0.75 + 0.45 * smoothstep(0.4, 1.2, h));
    vec3 light = deep * (ambientSky + sunColor * (0.35 + 0.65 * sun));
    light = mix(light, mix(fogColor, skyTop, 0.5), mirror);
    light += sunColor * sun * pow(max(dot(n, normalize(sunDirection + toEye)), 0.0), 220.0) * 2.5;
    // Thin bright lines where the waves cross, and foam along the bank.
    float web = smoothstep(0.05, 0.0, abs(fract(h * 2.2) - 0.5) - 0.015);
    light += web * 0.10 * (0.4 + sun);
    float foam = smoothstep(0.16, 0.05, bank + (Noise(p * 4.0 + time * 0.4) - 0.5) * 0.16);
    light = mix(light, vec3(1.0) * (0.55 + 0.5 * sun), foam * 0.75);
    result = vec4(ToScreen(WithFog(light, place)), mix(color.a, 1.0, max(foam, mirror)));
}
