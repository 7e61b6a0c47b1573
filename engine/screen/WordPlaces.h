#pragma once

#include "engine/ui/Area.h"

#include <vector>

namespace Engine {

// Finds room for the words that float in the world: in pixels, whole in the picture, below what screens keep
// at its top, and clear of what else they show.
class WordPlaces
{
public:
    WordPlaces(Vec2 picture, float top, std::vector<Area> taken);

    // For the next word's middle. Words that lie outside altogether stay there.
    Vec2 Find(Vec2 middle, Vec2 size);

private:
    Vec2 picture_;
    float top_;
    std::vector<Area> taken_;
};

} // namespace Engine
