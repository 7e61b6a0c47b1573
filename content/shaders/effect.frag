// Everything thin and see-through: particles, bands and signs on the ground, each a quad on which
// its kind draws a figure. Colours leave multiplied by their alpha; alpha 0 then adds light.
in vec2 across;
in vec3 place;
flat in vec2 kind;
flat in vec4 shape;
in vec4 color;
flat in vec4 color2;
out vec4 result;

float Inside(float distance)
{
    float blur = fwidth(distance) + 1e-5;
    return 1.0 - smoothstep(-blur, blur, distance);
}

// A sign on the ground: its inner colour with an edge line. Distances in metres, negative inside.
vec4 Sign(float distance, float filled)
{
    float width = shape.z;
    vec4 inner = color;
    inner.a *= 0.75 + 0.25 * clamp(1.0 + distance * 0.8, 0.0, 1.0);
    inner.a = mix(inner.a, min(inner.a * 1.9 + 0.1, 1.0), filled);
    vec4 mixed = mix(inner, color2, Inside(abs(distance + width * 0.5) - width * 0.5));
    mixed.a *= Inside(distance);
    return mixed;
}

void main()
{
    int which = int(kind.x + 0.5);
    float r = length(across);
    vec4 c = color;
    if (which == 0) // soft
        c.a *= pow(max(1.0 - r, 0.0), 1.5);
    else if (which == 1) { // smoke
        float lumps = Noise(across * 1.9 + kind.y * 31.0) * 0.6 + Noise(across * 4.3 + kind.y * 17.0) * 0.4;
        c.a *= smoothstep(1.0, 0.35, r + (0.5 - lumps) * 0.55);
        c.rgb *= 0.86 + 0.24 * clamp(across.y * 0.5 + lumps, 0.0, 1.0);
    } else if (which == 2) // spark
        c.a *= pow(max(1.0 - abs(across.x), 0.0), 0.8) * smoothstep(1.0, 0.2, abs(across.y));
    else if (which == 3) { // star
        float angle = atan(across.x, across.y), beam = abs(fract(angle / 1.2566 + 0.5) - 0.5) * 2.0;
        c.a *= Inside((r - mix(0.95, 0.42, smoothstep(0.0, 1.0, beam))) * 0.8);
    } else if (which == 4) // ring
        c.a *= smoothstep(0.25, 0.0, abs(r - 0.78)) * Inside(r - 1.0);
    else if (which == 5) // confetti
        c.rgb *= 0.92 + 0.16 * across.y;
    else if (which == 6) { // drop
        vec2 p = across * vec2(1.0, 0.8) + vec2(0.0, 0.15);
        c.a *= Inside(length(vec2(p.x * (1.0 + max(p.y, 0.0) * 1.6), p.y)) - 0.75);
        c.rgb += 0.35 * smoothstep(0.3, 0.0, length(across - vec2(-0.2, -0.1)));
    } else if (which == 7) { // heart
        vec2 p = vec2(abs(across.x), across.y + 0.25) * 1.15;
        float d = p.y + p.x > 1.0 ? length(p - vec2(0.25, 0.75)) - 0.3535
                                  : min(length(p - vec2(0.0, 1.0)), length(p - 0.5 * max(p.x + p.y, 0.0))) *
                                        sign(p.x - p.y);
        c.a *= Inside(d);
    } else if (which == 8) { // coin
        c.rgb *= r > 0.72 ? 0.82 : 1.08;
        c.a *= Inside(r - 0.95);
    } else if (which == 20) { // band: a soft edge of one pixel; dashes along it
        c.a *= Inside((abs(across.y) - 0.97));
        if (shape.x > 0.0) { // arrowheads, which run along it
            float ahead = across.x + abs(across.y) * shape.y * 0.8 - time * shape.x;
            float arrow = Inside(abs(fract(ahead / shape.x) - 0.5) * shape.x - shape.x * 0.22);
            c.a *= max(mix(0.4, 1.0, arrow), Inside(0.92 - abs(across.y)));
        }
    } else if (which == 21) // trail
        c.a *= 1.0 - across.y * across.y;
    else if (which == 22) { // disc: radius in x, how full in y
        float d = r * kind.y - shape.x;
        c = Sign(d, step(r * kind.y, shape.x * shape.y) * step(0.001, shape.y));
    } else if (which == 23) { // ring
        c = color2;
        c.a *= Inside(abs(r * kind.y - shape.x + shape.z * 0.5) - shape.z * 0.5);
    } else if (which == 24) { // sector: half its angle in w
        vec2 p = vec2(abs(across.x), across.y) * kind.y;
        vec2 side = vec2(sin(shape.w), cos(shape.w));
        float flank = (p.x * side.y - p.y * side.x);
        if (shape.w < 1.571 && dot(p, side) < 0.0)
            flank = length(p);
        float d = max(length(p) - shape.x, flank);
        c = Sign(d, step(length(p), shape.x * shape.y) * step(0.001, shape.y));
    } else if (which == 25) { // strip: half width in x, half length in w
        vec2 p = across * vec2(shape.x, shape.w);
        vec2 q = abs(p) - vec2(shape.x, shape.w);
        c = Sign(max(q.x, q.y), step(across.y * 0.5 + 0.5, shape.y) * step(0.001, shape.y));
        c.a *= 0.8 + 0.2 * step(0.5, fract((p.y - abs(p.x)) * 0.8 - time));
    } else if (which == 26) { // splat
        float angle = atan(across.y, across.x);
        float arms = Noise(vec2(cos(angle), sin(angle)) * 2.6 + shape.w * 9.7);
        float fine = Noise(vec2(cos(angle), sin(angle)) * 7.0 + shape.w * 3.1);
        float d = r - (0.34 + 0.5 * arms * arms + 0.16 * fine);
        for (int i = 0; i < 5; ++i) {
            vec2 drop = vec2(Hash(vec2(shape.w, i)), Hash(vec2(i, shape.w + 3.0))) * 1.7 - 0.85;
            d = min(d, length(across - drop) - 0.05 - 0.07 * Hash(drop));
        }
        c.a *= Inside(d);
        c.rgb *= 0.9 + 0.25 * smoothstep(-0.05, -0.2, d);
    }
    else if (which == 27) // shade
        c.a *= smoothstep(1.0, 0.25, r);
    if (c.a < 0.003)
        discard;
    vec3 light = ToScreen(WithFog(ToLinear(c.rgb) * 1.05, place));
    bool shines = which < 20 && shape.x > 0.5;
    result = vec4(light * c.a, shines ? 0.0 : c.a);
}
