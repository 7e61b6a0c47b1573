in vec4 vertex;
out vec2 at;

void main()
{
    gl_Position = vec4(vertex.xy, 0.0, 1.0);
    at = vec2(vertex.x * 0.5 + 0.5, 0.5 - vertex.y * 0.5);
}
