#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class UnlockRequirement;

// Says what it takes to unlock a hero.
class HeroUnlockRequirmentUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(const UnlockRequirement* requirement);

private:
    Engine::Ref<Engine::Label> requirementText;
    Engine::Ref<Engine::Image> image;
};

} // namespace Tovak
