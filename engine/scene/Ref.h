#pragma once

#include "engine/scene/Trackable.h"

#include <concepts>
#include <stdexcept>

namespace Engine {

// A checked handle to a scene object, a component or one of their interfaces:
// it reads as none once its target is destroyed.
template <class T> class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target)
    {
        if (target)
            life_ = Life(TrackableOf(*target));
    }
    Ref(T& target) : Ref(&target) {}
    template <class Other>
    requires std::convertible_to<Other*, T*> Ref(const Ref<Other>& other) : Ref(static_cast<T*>(other.Get()))
    {
    }

    T* Get() const noexcept { return life_.IsOver() ? nullptr : target_; }
    explicit operator bool() const noexcept { return Get() != nullptr; }
    T& operator*() const { return Checked(); }
    T* operator->() const { return &Checked(); }

    friend bool operator==(const Ref& a, const Ref& b) noexcept { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) noexcept { return a.Get() == b; }

private:
    static const Trackable& TrackableOf(const T& target)
    {
        if constexpr (std::derived_from<T, Trackable>)
            return target;
        else
            return dynamic_cast<const Trackable&>(target);
    }
    T& Checked() const
    {
        T* target = Get();
        if (!target)
            throw std::logic_error("used a reference whose target is none or was destroyed");
        return *target;
    }

    T* target_ = nullptr;
    Life life_;
};

} // namespace Engine
