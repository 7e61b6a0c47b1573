in vec2 at;
uniform sampler2D source;
uniform vec2 stride;
out vec4 result;

void main()
{
    const float weights[4] = float[4](0.196, 0.176, 0.121, 0.064);
    vec3 sum = texture(source, at).rgb * weights[0];
    float total = weights[0];
    for (int i = 1; i < 4; ++i) {
        sum += (texture(source, at + stride * float(i)).rgb + texture(source, at - stride * float(i)).rgb) * weights[i];
        total += 2.0 * weights[i];
    }
    result = vec4(sum / total, 1.0);
}
