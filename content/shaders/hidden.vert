in vec4 colour;
flat out vec4 color;

void main()
{
    vec3 local, localNormal, place, worldNormal;
    BuildForm(0.0, local, localNormal, place, worldNormal);
    color = colour;
    gl_Position = ToClip(viewProjection, place);
    // Soles that sink a little into the ground are not hidden.
    vec4 nearer = ToClip(viewProjection, place + normalize(Eye() - place) * 0.5);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
