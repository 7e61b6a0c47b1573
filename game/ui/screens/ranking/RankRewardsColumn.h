#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Label;
class Template;
} // namespace Engine

namespace Tovak {

class TierRewardPairs;

// What one tier is worth, in the preview.
class RankRewardsColumn : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(const TierRewardPairs& tierData);

private:
    Engine::Ref<Engine::Label> positionText;
    Engine::Ref<Engine::SceneObject> rewardSlotsParent;
    std::shared_ptr<Engine::Template> rewardSlotPrefab;
};

} // namespace Tovak
