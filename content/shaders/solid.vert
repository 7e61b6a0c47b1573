in vec4 uv6;    // colour
in vec4 uv7;    // rim
in vec4 colour; // flash

invariant gl_Position; // to the bit in both passes of what fades
out vec3 place;
out vec3 worldNormal;
out vec3 local;
out vec3 localNormal;
flat out vec4 color;
flat out vec4 rim;
flat out vec4 flash;
flat out vec3 surface; // pattern, gloss, glow

void main()
{
    BuildForm(0.0, local, localNormal, place, worldNormal);
    color = uv6;
    rim = uv7;
    flash = colour;
    surface = vec3(mod(floor(uv3.w), 16.0), uv4.w, uv5.w);
    gl_Position = ToClip(viewProjection, place);
}
