#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/items/WeaponQuality.h"
#include "game/items/containers/ContainerType.h"

#include <vector>

namespace Tovak {

class TutorialStep;

// What a newcomer is told on his first level, and what its boss is worth to him.
class FirstLevelTutorial : public Engine::Component
{
public:
    int RewardGems = 20;
    Engine::LocalizedText TryAgainDialogue; // nobody says it yet
    Tovak::ContainerType ContainerType{};
    WeaponQuality ContainerQuality = WeaponQuality::COMMON;
    std::vector<Engine::Ref<TutorialStep>> NormalSteps, BossSteps;
    Engine::Ref<TutorialStep> ReviveStep;
    float DelayBeforeShowFirstStep = 1; // seconds

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
