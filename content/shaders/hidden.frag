flat in vec4 color;
out vec4 result;

void main()
{
    result = vec4(ToScreen(ToLinear(color.rgb)), 1.0); // see-through parts would add up where they overlap
}
