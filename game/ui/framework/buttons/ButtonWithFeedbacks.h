#pragma once

#include "engine/ui/Button.h"

#include <string>

namespace Engine {
class FeedbackSequence;
class Label;
class Material;
} // namespace Engine

namespace Tovak {

// The button of every screen: a tap plays its press sequence. Bind actions with
//   closeButton->AddListenerBeforeFeedbacks(this, &ShopScreen::OnClose);
// or with a lambda in the method's place. The same action added twice runs twice.
class ButtonWithFeedbacks : public Engine::Button
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;

    // Run in the tap's frame, and once the sequence has ended. Another tap, hiding the button or
    // binding it anew cancels the second.
    template <class Owner, class Action> void AddListenerBeforeFeedbacks(Owner* owner, Action action)
    {
        OnBeforeFeedbacks.Add(owner, action);
    }
    template <class Owner, class Action> void AddListenerAfterFeedbacks(Owner* owner, Action action)
    {
        OnAfterFeedbacks.Add(owner, action);
    }
    // Methods only; the latest registration goes.
    template <class Owner, class Method> void RemoveListenerBefore(Owner* owner, Method method)
    {
        OnBeforeFeedbacks.Remove(owner, method);
    }
    template <class Owner, class Method> void RemoveListenerAfter(Owner* owner, Method method)
    {
        OnAfterFeedbacks.Remove(owner, method);
    }
    void ClearAllListeners();

    void SetButtonInteractable(bool state)
    {
        isHeldBack = false;
        SetInteractable(state);
    }
    void SetButtonGrayed(bool grayed);
    void DebugAllListeners() const;
    // Writes on the first label of the button.
    Engine::Label* Text() const;

    bool grayOutWhenNotInteractable = false;
    bool notInteractableOnFeedbacks = false;
    bool resetInteractableOnEnable = false; // leave it off where a button is locked before it is shown

protected:
    void OnStateChanged(Engine::ControlState state) override;

private:
    void OnClick();
    Engine::Routine Press();

    Engine::Event<> OnBeforeFeedbacks, OnAfterFeedbacks;
    Engine::Ref<Engine::FeedbackSequence> feedbacks;
    std::shared_ptr<Engine::Material> disabledMaterial;
    Engine::Ref<Engine::Label> text;
    Engine::Vec3 overrideScale{0};
    Engine::Vec3 originalScale{1};
    bool doNotResetScale = false, wasHeld = false;
    bool isHeldBack = false; // only for as long as the press plays
    int bindings = 0;
    Engine::RoutineHandle feedbacksRoutine;
};

} // namespace Tovak
