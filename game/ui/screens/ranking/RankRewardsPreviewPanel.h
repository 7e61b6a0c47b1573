#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Button;
class Template;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class RankTierRewards;

// Shows what the best players of a ladder receive.
class RankRewardsPreviewPanel : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(const RankTierRewards* rankTierRewards);
    void Enable(bool enable) { parent->SetActive(enable); }

private:
    void Close() { Enable(false); }

    Engine::Ref<Engine::SceneObject> parent, contentParent;
    Engine::Ref<Engine::SceneObject> emptyLadderParent; // for as long as nobody has points; or none
    std::shared_ptr<Engine::Template> rewardsTierColumnPrefab;
    Engine::Ref<ButtonWithFeedbacks> closeButton;
    Engine::Ref<Engine::Button> backgroundCloseButton;
};

} // namespace Tovak
