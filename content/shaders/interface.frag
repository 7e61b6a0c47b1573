in vec2 at;
in vec4 color;
uniform sampler2D sheet;
out vec4 result;

void main()
{
    result = color * texture(sheet, at);
}
