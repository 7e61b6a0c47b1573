#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Image;
class Label;
class Material;
class Slider;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class CollectableRecord;

// One trophy in the album.
class CollectableUIElement : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void Init(std::shared_ptr<CollectableRecord> record);

private:
    void Follow(bool follow);
    void Refresh();
    void ShowProgress();
    void OnClaimButton();

    std::shared_ptr<CollectableRecord> targetCollectableRecord;
    Engine::Ref<Engine::Image> image, rewardImage;
    Engine::Ref<Engine::Label> labelText, descriptionText, countText, rewardAmountText;
    Engine::Ref<Engine::SceneObject> completedBg;
    Engine::Ref<Engine::Slider> progressBar;
    Engine::Ref<ButtonWithFeedbacks> claimButton;
    std::shared_ptr<Engine::Material> grayMaterial;
};

} // namespace Tovak
