#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"

namespace Engine {
class Label;
class ProgressBar;
} // namespace Engine

namespace Tovak {

class IAttackable;

// What a defeat makes one try again for: how far the hero came, and what would help him next time.
class DefeatReview : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

    void Review(); // while the lost fight still stands

private:
    void ReviewArena(const IAttackable& boss);
    void ReviewSubMap();
    void Advise();

    Engine::Ref<Engine::Label> titleText, nearText, adviceText;
    Engine::Ref<Engine::ProgressBar> road;         // from the first sub-map to the boss's end
    std::vector<Engine::LocalizedText> titles;     // from an early defeat to a narrow one
    Engine::LocalizedText bossLeftText;            // with the percents of his health
    Engine::LocalizedText enemiesLeftText;         // with the sub-map, all of them, and the enemies left
    Engine::LocalizedText upgradeText, weaponText; // with the name of what can be improved now
    std::vector<Engine::LocalizedText> advices;    // otherwise, in turn

    float covered = 0; // of the road
    size_t nextAdvice = 0;
};

} // namespace Tovak
