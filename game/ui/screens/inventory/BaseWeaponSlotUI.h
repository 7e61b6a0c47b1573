#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Sprite;
} // namespace Engine

namespace Tovak {

// A widget that shows one item.
class BaseWeaponSlotUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

protected:
    std::shared_ptr<Engine::Sprite> slotEmptySprite; // while it shows none
    Engine::Ref<Engine::Image> slotImage;
};

} // namespace Tovak
