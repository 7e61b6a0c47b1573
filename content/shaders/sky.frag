in vec3 direction;
uniform float clouds;
out vec4 result;

void main()
{
    vec3 d = normalize(direction);
    vec3 light = mix(fogColor, skyTop, pow(clamp(d.y, 0.0, 1.0), 0.42));
    float sun = max(dot(d, sunDirection), 0.0);
    light += sunColor * (pow(sun, 900.0) * 3.0 + pow(sun, 12.0) * 0.16);
    if (d.y > 0.01) {
        vec2 p = d.xz / (d.y + 0.12) * 1.6 + vec2(time * 0.006, 0.0);
        float mass = Noise(p) * 0.55 + Noise(p * 2.3 + 4.0) * 0.28 + Noise(p * 5.1) * 0.17;
        float cover = smoothstep(0.72 - clouds * 0.32, 0.86 - clouds * 0.2, mass) * smoothstep(0.01, 0.2, d.y);
        light = mix(light, vec3(1.0, 0.98, 0.95) * (0.85 + 0.4 * mass), cover * 0.9);
    }
    result = vec4(ToScreen(light), 1.0);
}
