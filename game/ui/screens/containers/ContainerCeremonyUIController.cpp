#include "game/ui/screens/containers/ContainerCeremonyUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/visual/Material.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/ContainerCeremonyController.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/containers/CeremonyWeaponSlotUI.h"

#include <array>

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<ContainerCeremonyUIController> registration("ContainerCeremonyUIController");
}

void ContainerCeremonyUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("rewardParent", rewardParent)("weaponSlots", weaponSlots)("openButton", openButton);
    f("okButton", okButton)("delayBeforeContainerDrop", delayBeforeContainerDrop);
    f("delayBetweenRewards", delayBetweenRewards)("rewardFeedbacks", rewardFeedbacks);
}

void ContainerCeremonyUIController::OnCreated()
{
    okButton->AddListenerBeforeFeedbacks(this, &ContainerCeremonyUIController::OnOkButton);
    openButton->AddListenerBeforeFeedbacks(this, &ContainerCeremonyUIController::OnOpenButton);
    openButton->AddListenerBeforeFeedbacks(this, &ContainerCeremonyUIController::HideOpenButton);
}

void ContainerCeremonyUIController::Init(Containers containers, std::function<void()> OnClose,
                                         ContainerCeremonyController& containerCeremonyController,
                                         std::function<void()> OnTransitionInStarted)
{
    queuedContainers = std::move(containers);
    OnCeremonyClose = std::move(OnClose);
    this->containerCeremonyController = containerCeremonyController;
    this->OnTransitionInStarted = std::move(OnTransitionInStarted);
    currentContainerIndex = 0;
    InitContainer(false);
}

void ContainerCeremonyUIController::AddContainers(Containers containers)
{
    queuedContainers.insert(queuedContainers.end(), containers.begin(), containers.end());
}

ContainerCeremonyUIController::Containers ContainerCeremonyUIController::TakeQueued()
{
    const size_t shown = std::min(currentContainerIndex, queuedContainers.size());
    Containers rest(queuedContainers.begin() + static_cast<std::ptrdiff_t>(shown), queuedContainers.end());
    queuedContainers.clear();
    return rest;
}

void ContainerCeremonyUIController::InitContainer(bool playIntro)
{
    for (const auto& slot : weaponSlots)
        slot->Object().SetActive(false);
    rewardParent->SetActive(true);
    openButton->Object().SetActive(false);
    okButton->Object().SetActive(false);
    containerCeremonyController->UpdateRarityMaterial(
        queuedContainers[currentContainerIndex]->RarityMaterial);
    if (playIntro) {
        containerCeremonyController->Enable(false);
        containerCeremonyController->Enable(true);
        containerCeremonyController->PlayIntroAnimation();
    }
}

void ContainerCeremonyUIController::BeforeFeedbacks(bool isIn)
{
    if (isIn && IsDone()) // another screen had covered it, which ends a ceremony
        return MoveBackward();
    auto& landed = containerCeremonyController->OnLandAnimationEvent;
    auto& opened = containerCeremonyController->OnOpenAnimationEvent;
    if (isIn) {
        landed.Add(this, &ContainerCeremonyUIController::OnContainerLanded);
        opened.Add(this, &ContainerCeremonyUIController::OnContainerOpened);
        OnTransitionInStarted();
    } else {
        landed.Remove(this, &ContainerCeremonyUIController::OnContainerLanded);
        opened.Remove(this, &ContainerCeremonyUIController::OnContainerOpened);
    }
}

void ContainerCeremonyUIController::OnTransitionFinished(bool isIn)
{
    if (isIn) {
        if (!IsDone())
            StartRoutine(DropFirst());
        return;
    }
    openButton->Object().SetActive(false);
    okButton->Object().SetActive(false);
    rewardParent->SetActive(false);
    OnCeremonyClose();
}

Routine ContainerCeremonyUIController::DropFirst()
{
    co_await RealSeconds(delayBeforeContainerDrop);
    containerCeremonyController->PlayIntroAnimation();
}

void ContainerCeremonyUIController::OnContainerLanded()
{
    openButton->Object().SetActive(true);
}

// The reward feedbacks bring the panel back to its size.
void ContainerCeremonyUIController::OnOpenButton()
{
    rewardParent->SetLocalScale({0, 0, 1});
    const Container::Rewards& rewards = queuedContainers[currentContainerIndex]->GetRewards();
    for (size_t i = 0; i < weaponSlots.size(); ++i) {
        const bool isFilled = i < rewards.size();
        if (isFilled)
            weaponSlots[i]->Init(rewards[i].first, rewards[i].second);
        weaponSlots[i]->Object().SetActive(isFilled);
        weaponSlots[i]->Hide();
    }
    containerCeremonyController->PlayOpenAnimation();
}

void ContainerCeremonyUIController::HideOpenButton()
{
    openButton->Object().SetActive(false);
}

void ContainerCeremonyUIController::OnContainerOpened()
{
    okButton->Object().SetActive(true);
    rewardFeedbacks->Play();
    StartRoutine(RevealRewards());
    StartRoutine(GrantRewards());
}

Routine ContainerCeremonyUIController::RevealRewards()
{
    constexpr std::array Scale{0, 2, 4, 5, 7, 9, 11, 12}; // semitones
    auto tone = Scale.begin();
    for (const auto& slot : weaponSlots)
        if (slot->Object().IsActive()) {
            slot->Reveal(*tone);
            if (tone + 1 != Scale.end())
                ++tone;
            co_await Seconds(delayBetweenRewards);
        }
}

Routine ContainerCeremonyUIController::GrantRewards()
{
    co_await Seconds(rewardFeedbacks->TotalDuration());
    for (const auto& slot : weaponSlots)
        slot->OnGrantReward();
}

void ContainerCeremonyUIController::OnOkButton()
{
    if (IsDone()) // pressed again while the screen leaves
        return;
    if (++currentContainerIndex < queuedContainers.size())
        InitContainer(true);
    else
        ScreensActivityTracker::Instance()->MoveBackward({.playCircleIn = true, .playCircleOut = true});
}

} // namespace Tovak
