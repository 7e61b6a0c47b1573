/*
 * Declares the panel that presents one upgrade level at a time and offers it for sale. Init may be
 * called again for each new selection and replaces the former one.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"

#include <memory>

namespace Engine {
class FeedbackSequence;
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class UpgradeData;

// Explains the selected level of an upgrade, and sells it.
class UpgradeSidePanelUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(std::shared_ptr<UpgradeData> upgradeData, int targetLevel);

private:
    void ShowState();
    void OnLevelButton();
    void OnLeveled();

    // Empty until the first Init; ShowState and OnLevelButton use it without a test, so they must
    // not run earlier.
    std::shared_ptr<UpgradeData> currentData;
    int currentTargetLevel = 1;
    Engine::Ref<Engine::Image> backgroundImage, iconImage;
    Engine::Ref<Engine::Label> labelText, levelText, valueText, descriptionText, costText;
    Engine::Ref<ButtonWithFeedbacks> levelButton;
    Engine::Ref<Engine::FeedbackSequence> panelActiveFeedbacks, panelInactiveFeedbacks, boughtFeedbacks;
    Engine::LocalizedText localizedLevelText;
    Engine::Ref<Engine::SceneObject> boughtSign; // in the button's place
};

} // namespace Tovak
