#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/items/data/HeroData.h"

namespace Engine {
class Label;
}

namespace Tovak {

class AvailabilityManager;
class BonusTextLocalizations;

// What a hero gets at one of his levels.
class BonusHeroUIElement : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(const HeroData::HeroBonus& newBonus, int level);
    void Refresh(int level); // of the hero, counted from 0; -1: not owned

private:
    Engine::Ref<Engine::Label> levelRequirmentText, bonusText;
    Engine::LocalizedText levelLocalizedString;
    std::shared_ptr<BonusTextLocalizations> bonusLocalizer;
    Engine::Ref<AvailabilityManager> availabilityManager;
    HeroData::HeroBonus bonus;
};

} // namespace Tovak
