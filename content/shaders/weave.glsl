// Half-seen things lose single pixels in a fixed weave: no order of drawing to keep.
float Opacity(float alpha)
{
    if (alpha < 0.995) {
        const float weave[16] = float[16](0.03, 0.53, 0.16, 0.66, 0.78, 0.28, 0.91, 0.41,
                                          0.22, 0.72, 0.09, 0.59, 0.97, 0.47, 0.84, 0.34);
        ivec2 pixel = ivec2(gl_FragCoord.xy) & 3;
        if (alpha < weave[pixel.y * 4 + pixel.x])
            discard;
    }
    return 1.0;
}
