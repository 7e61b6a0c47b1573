/*
 * Declares the component that carries out the combat tutorial's display service. Callers work
 * through the interface, and the scene objects stay private to it.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/tutorial/ICombatTutorialUIService.h"

namespace Engine {
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

class CombatTutorialUIController : public Engine::Component, public ICombatTutorialUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnDestroyed() override;

    void EnableUI(bool state) override;
    void ShowHowToHoldIcon(bool state) override;
    void ShowMiddleText(bool state, bool playFeedbacks) override;
    void ShowTopRightText(bool state, const std::string& message, bool playFeedbacks) override;
    float GetMiddleTextDisableDuration() const override;

private:
    // These are switched on and off as whole objects; the two text parents lie apart from the
    // label, so what surrounds the words goes with them.
    Engine::Ref<Engine::SceneObject> parentUI, holdPhoneIconImage, middleTextParent, topRightTextParent;
    Engine::Ref<Engine::Label> topRightText;
    // The first two also show and hide the text.
    Engine::Ref<Engine::FeedbackSequence> middleTextEnableFeedbacks, middleTextDisableFeedbacks;
    // Adds to the entry of a text that has already been activated, and does not show it by itself.
    Engine::Ref<Engine::FeedbackSequence> topRightTextFeedbacks;
};

} // namespace Tovak
