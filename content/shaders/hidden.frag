flat in vec4 color;
out vec4 result;

void main()
{
    // Every other pixel: soft like a shade, and see-through parts don't add up where they overlap.
    if (mod(floor(gl_FragCoord.x) + floor(gl_FragCoord.y), 2.0) < 1.0)
        discard;
    result = vec4(ToScreen(ToLinear(color.rgb)), 1.0);
}
