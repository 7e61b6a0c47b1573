// The last thing that happens to the picture of the world.
in vec2 at;
uniform sampler2D world;
uniform sampler2D blurred;
uniform float blur;
uniform vec4 film;   // vignette, noise, old film, colour bleed
uniform vec4 filterTint;
uniform float saturation;
out vec4 result;

vec3 Read(vec2 p)
{
    vec3 sharp = texture(world, p).rgb;
    return blur > 0.0 ? mix(sharp, texture(blurred, p).rgb, clamp(blur, 0.0, 1.0)) : sharp;
}

void main()
{
    vec3 c = Read(at);
    if (film.w > 0.0) {
        float shift = 0.0016 * film.w;
        c = vec3(Read(at + vec2(shift, 0.0)).r, c.g, Read(at - vec2(shift, 0.0)).b);
    }
    float grey = dot(c, vec3(0.3, 0.59, 0.11));
    c = max(mix(vec3(grey), c, saturation), 0.0) * filterTint.rgb;
    if (film.z > 0.0) {
        float frame = floor(time * 14.0);
        float scratch = step(0.9985, Hash(vec2(floor(at.x * 420.0), frame)));
        vec3 sepia = vec3(grey) * vec3(1.06, 0.98, 0.82);
        c = mix(c, sepia, 0.25 * film.z) * (0.97 + 0.03 * Hash(vec2(frame, 1.0))) + scratch * 0.12 * film.z;
    }
    if (film.y > 0.0)
        c += (Hash(at * vec2(1733.0, 977.0) + fract(time) * 91.0) - 0.5) * 0.07 * film.y;
    if (film.x > 0.0) {
        float pulse = 0.85 + 0.15 * sin(time * 1.7);
        c *= 1.0 - film.x * pulse * 0.42 * smoothstep(0.35, 0.95, length((at - 0.5) * vec2(1.15, 1.0)) * 1.25);
    }
    result = vec4(c, 1.0);
}
