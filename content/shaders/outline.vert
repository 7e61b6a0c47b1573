in vec4 colour;
flat out vec4 color;

void main()
{
    vec3 local, localNormal, place, worldNormal;
    BuildForm(0.0, local, localNormal, place, worldNormal);
    // As wide on the screen near by as far away, within reason.
    float width = clamp(distance(place, Eye()) * 0.0022, 0.012, 0.06);
    color = colour;
    gl_Position = ToClip(viewProjection, place + worldNormal * width);
}
