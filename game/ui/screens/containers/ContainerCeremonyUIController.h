#pragma once

#include "game/ui/framework/navigator/UIScreenController.h"

#include <functional>
#include <vector>

namespace Tovak {

class ButtonWithFeedbacks;
class CeremonyWeaponSlotUI;
class Container;
class ContainerCeremonyController;

// Shows opened boxes one after the other: each drops, waits for the tap, and reveals what it gave.
class ContainerCeremonyUIController : public UIScreenController
{
public:
    using Containers = std::vector<std::shared_ptr<Container>>;

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

    void Init(Containers containers, std::function<void()> OnClose,
              ContainerCeremonyController& containerCeremonyController,
              std::function<void()> OnTransitionInStarted);
    void AddContainers(Containers containers); // behind those that are queued
    Containers TakeQueued();                   // those that were not shown

    bool UseCameraBlur() const override { return false; }
    void BeforeFeedbacks(bool isIn) override;
    void OnTransitionFinished(bool isIn) override;

private:
    bool IsDone() const { return currentContainerIndex >= queuedContainers.size(); }
    void InitContainer(bool playIntro);
    Engine::Routine DropFirst();
    void OnContainerLanded();
    void OnOpenButton();
    void HideOpenButton();
    void OnContainerOpened();
    Engine::Routine RevealRewards();
    Engine::Routine GrantRewards();
    void OnOkButton();

    Engine::Ref<Engine::SceneObject> rewardParent;
    std::vector<Engine::Ref<CeremonyWeaponSlotUI>> weaponSlots;
    Engine::Ref<ButtonWithFeedbacks> openButton, okButton;
    float delayBeforeContainerDrop = 0.3f; // real seconds
    float delayBetweenRewards = 0.16f;     // seconds
    Engine::Ref<Engine::FeedbackSequence> rewardFeedbacks;

    Containers queuedContainers;
    size_t currentContainerIndex = 0;
    Engine::Ref<ContainerCeremonyController> containerCeremonyController;
    std::function<void()> OnTransitionInStarted, OnCeremonyClose;
};

} // namespace Tovak
