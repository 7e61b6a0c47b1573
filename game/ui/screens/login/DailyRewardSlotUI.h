#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class LoginRewardData;

// One reward of the selected day.
class DailyRewardSlotUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    virtual void Init(std::shared_ptr<LoginRewardData> rewardData, bool isAvailable); // none hides it
    void PlayGrantRewardParticles(); // only for dollars and gems

private:
    std::shared_ptr<LoginRewardData> RewardData;
    Engine::Ref<Engine::SceneObject> slotParent;
    Engine::Ref<Engine::Image> activeImage;
    Engine::Ref<Engine::Label> amountText;
};

} // namespace Tovak
