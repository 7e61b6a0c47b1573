void main()
{
    vec3 local, localNormal, place, worldNormal;
    BuildForm(0.0, local, localNormal, place, worldNormal);
    gl_Position = shadowMatrix * vec4(place, 1.0);
    if (fract(uv3.w) > 0.25)
        gl_Position = vec4(2.0, 2.0, 2.0, 1.0); // casts none
}
