#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Label;
class Sprite;
struct Color;
} // namespace Engine

namespace Tovak {

// One line of an item's values: an icon and what it says.
class BonusItemUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(std::shared_ptr<Engine::Sprite> icon, std::string bonus, Engine::Color color);

private:
    Engine::Ref<Engine::Image> bonusIcon;
    Engine::Ref<Engine::Label> bonusText;
};

} // namespace Tovak
