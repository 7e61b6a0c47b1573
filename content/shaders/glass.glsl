// Half-seen things are mixed with what was drawn before.
float Opacity(float alpha)
{
    return alpha;
}
