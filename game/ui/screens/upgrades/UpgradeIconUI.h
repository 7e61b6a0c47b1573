#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <memory>

namespace Engine {
class Image;
class Material;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class UpgradeData;

// One level of an upgrade on its track.
class UpgradeIconUI : public Engine::Component
{
public:
    using Selected = std::function<void(std::shared_ptr<UpgradeData>, int targetLevel)>;

    void Describe(Engine::Fields& fields) override;
    void Init(std::shared_ptr<UpgradeData> upgrade, int upgradeTargetLevel, Selected OnUpgradeIconClicked);
    void Select();
    void DeselectExcept(int upgradeGUID, int targetLevel);
    void Refresh(); // shows whether it is owned, or can be bought

private:
    std::shared_ptr<UpgradeData> upgrade;
    int targetLevel = 1;
    Selected OnSelected;
    Engine::Ref<Engine::Image> iconImage;
    Engine::Ref<Engine::SceneObject> iconActiveImage, iconPlusImage, ownedImage, shine;
    std::shared_ptr<Engine::Material> inactiveMaterial;
    Engine::Ref<ButtonWithFeedbacks> iconButton;
};

} // namespace Tovak
