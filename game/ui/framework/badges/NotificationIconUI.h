#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// The dot of a badge.
class NotificationIconUI : public Engine::Component
{
public:
    void Enable(bool state) { Object().SetActive(state); }
};

} // namespace Tovak
