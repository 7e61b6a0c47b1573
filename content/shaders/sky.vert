in vec4 vertex;
uniform mat4 inverseViewProjection;
out vec3 direction;

void main()
{
    gl_Position = vec4(vertex.xy, 1.0, 1.0);
    vec4 far = inverseViewProjection * vec4(vertex.xy, 1.0, 1.0);
    direction = (far.xyz / far.w) * vec3(1.0, 1.0, -1.0) - Eye();
}
