in vec4 vertex;
in vec4 uv0;
in vec4 colour;
uniform vec2 displaySize;
out vec2 at;
out vec4 color;

void main()
{
    at = uv0.xy;
    color = colour;
    gl_Position = vec4(vertex.x / displaySize.x * 2.0 - 1.0, 1.0 - vertex.y / displaySize.y * 2.0, 0.0, 1.0);
}
