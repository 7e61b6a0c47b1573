#pragma once

#include "engine/scene/Trackable.h"

#include <optional>

namespace Tovak {

// Tells when an object is gone, of whatever interface it is known by. One that cannot be
// followed counts as living until it says otherwise.
class KnownLife
{
public:
    KnownLife() = default;
    template <class T> explicit KnownLife(const T* object)
    {
        if (const auto* trackable = dynamic_cast<const Engine::Trackable*>(object))
            life_.emplace(*trackable);
    }
    bool IsOver() const { return life_ && life_->IsOver(); }

private:
    std::optional<Engine::Life> life_;
};

} // namespace Tovak
