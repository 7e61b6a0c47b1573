in vec4 vertex;
in vec4 uv0; // across the quad, -1…1; kind; its shape's first number
in vec4 uv1; // further numbers of the shape
in vec4 colour;
in vec4 uv2; // second colour
uniform mat4 viewProjection;

out vec2 across;
out vec3 place;
flat out vec2 kind;
flat out vec4 shape;
out vec4 color;
flat out vec4 color2;

void main()
{
    across = uv0.xy;
    kind = uv0.zw;
    shape = uv1;
    color = colour;
    color2 = uv2;
    place = vertex.xyz;
    gl_Position = ToClip(viewProjection, vertex.xyz);
    if (kind.x < 19.5) { // the ground would cut straight through a large puff
        vec4 nearer = ToClip(viewProjection, place + normalize(Eye() - place) * min(shape.y, 1.5));
        gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    }
}
