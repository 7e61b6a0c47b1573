#pragma once

#include "game/core/badges/NotificationType.h"

namespace Tovak {

// Something that may wait for the player: a reward, a box, an upgrade he can afford.
class INotifier
{
public:
    virtual ~INotifier() = default;
    virtual NotificationType Type() const = 0;
    virtual bool HasNotification() const = 0;
    // The player has seen it: clears the flag and unregisters itself.
    virtual void ConsumeNotification() = 0;
};

} // namespace Tovak
