#pragma once

namespace Engine {

// What a simulated way is like, in frames and shares of 1. An uneven one also changes the order of
// unreliable messages.
struct LineQuality
{
    int delay = 0;  // one way
    int uneven = 0; // up to so much later
    float loss = 0;
};

} // namespace Engine
