#pragma once

#include "engine/audio/Samples.h"

#include <array>
#include <vector>

namespace Engine {

// Sound thrown back from the walls of a room, and from a far wall as an echo.
class Room
{
public:
    // Seconds until it has died away; seconds from echo to echo, and how much of each comes back.
    Room(float decay, float echoTime, float echoFeedback);

    struct Stereo
    {
        float left, right;
    };
    Stereo RunRoom(float input);
    Stereo RunEcho(float left, float right); // the echoes change sides

private:
    static constexpr size_t Walls = 8;
    struct Wall
    {
        std::vector<float> delay;
        size_t at = 0;
        float keep = 0, soft = 0;
    };
    std::array<Wall, Walls> walls_;
    std::vector<Stereo> echoes_;
    size_t echoAt_ = 0;
    float echoFeedback_;
    Stereo echoSoft_{0, 0};
};

} // namespace Engine
