#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"

namespace Engine {
class Image;
class Label;
class Sprite;
struct Color;
} // namespace Engine

namespace Tovak {

// One line of an item's values: an icon, a word for it, and the value.
class BonusItemUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(std::shared_ptr<Engine::Sprite> icon, std::string bonus, Engine::Color color);

private:
    Engine::Ref<Engine::Image> bonusIcon;
    Engine::Ref<Engine::Label> bonusText, wordText;
    std::vector<std::pair<std::string, Engine::LocalizedText>> words; // by the icon's name
};

} // namespace Tovak
