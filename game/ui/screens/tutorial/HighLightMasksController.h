#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace Tovak {

class HighLightableObject;

// Holds what is lifted above the overlay's dark background, so that it alone can be touched.
class HighLightMasksController : public Engine::Component
{
public:
    void Enable(const std::vector<HighLightableObject*>& highLightObjects); // instead of those before
    void Disable();
};

} // namespace Tovak
