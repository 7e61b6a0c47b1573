#pragma once

#include "engine/scene/Component.h"
#include "game/core/badges/NotificationType.h"

#include <optional>

namespace Tovak {

// The dot of a badge. In the hub it names what it stands for, and the hub shows it.
class NotificationIconUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Enable(bool state) { Object().SetActive(state); }

    std::optional<NotificationType> notification;
};

} // namespace Tovak
