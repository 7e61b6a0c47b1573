in vec4 vertex;
in vec4 uv0; // from the middle, in metres; half the size
in vec4 uv1; // round, waves
in vec4 colour;
uniform mat4 viewProjection;

out vec3 place;
out vec2 middle;
flat out vec2 halfSize;
flat out vec2 nature;
flat out vec4 color;

void main()
{
    place = vertex.xyz;
    middle = uv0.xy;
    halfSize = uv0.zw;
    nature = uv1.xy;
    color = colour;
    gl_Position = ToClip(viewProjection, place);
}
