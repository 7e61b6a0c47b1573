#pragma once

#include "engine/scene/Component.h"

#include <cstddef>

namespace Engine {

// A component that is listed among the Visuals while it is enabled.
template <class T> class Seen : public Component
{
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    template <class> friend class VisualList;
    size_t place_ = 0;
};

} // namespace Engine
