#pragma once

#include "engine/animation/Gradient.h"
#include "engine/scene/Component.h"
#include "engine/scene/System.h"

#include <string>
#include <vector>

namespace Engine {

// Letters that pop up in the world, float away and fade: damage, rewards.
class FloatingText : public Component
{
public:
    struct Look
    {
        std::string text; // may hold <sprite name=…>
        Gradient colors;  // over its life
        float size = 0.45f;
        float seconds = 1;
        Vec3 way{0, 0.9f, 0}; // how far it floats
        bool realTime = false;
        const void* source = nullptr; // whose earlier texts make way for this one
    };
    void Show(const Look& look, Vec3 position);
    void OnUpdate() override;
    // Where another text may start so that it stands above this one, if it would cover it.
    Vec3 Clear(const Look& look, Vec3 position) const;
    bool IsFrom(const void* source) const { return look_.source == source; }

private:
    void Place();
    Look look_;
    Vec3 start_{0};
    float age_ = 0;
};

// Reuses the texts that have faded.
class FloatingTexts : public System
{
public:
    void Show(const FloatingText::Look& look, Vec3 position);

private:
    std::vector<Ref<FloatingText>> texts_;
};

} // namespace Engine
