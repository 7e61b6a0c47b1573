#include "game/ui/framework/popups/PanelTransition.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

void PanelTransition::Describe(Engine::Fields& fields)
{
    fields("parent", parent)("canvasGroup", canvasGroup);
    fields("inFeedbacks", inFeedbacks)("outFeedbacks", outFeedbacks);
}

void PanelTransition::Open()
{
    Show();
    SetInteractable(false);
    routine_ = owner_.StartRoutine(Utils::TransitionRoutine(inFeedbacks, [this] { SetInteractable(true); }));
}

void PanelTransition::Close(std::function<void()> OnHidden)
{
    if (isClosing_ && IsOpen())
        return;
    isClosing_ = true;
    SetInteractable(false);
    routine_.Stop();
    const auto hide = [this, OnHidden = std::move(OnHidden)] {
        Panel().SetActive(false);
        if (OnHidden)
            OnHidden();
    };
    if (!owner_.Object().IsActive())
        return hide();
    if (inFeedbacks)
        inFeedbacks->Stop();
    routine_ = owner_.StartRoutine(Utils::TransitionRoutine(outFeedbacks, hide));
}

void PanelTransition::Show()
{
    ++showing_;
    isAnswered_ = isClosing_ = false;
    routine_.Stop();
    if (outFeedbacks)
        outFeedbacks->Stop();
    Panel().SetActive(true);
    SetInteractable(true);
}

void PanelTransition::Hide()
{
    SetInteractable(false);
    routine_.Stop();
    Panel().SetActive(false);
}

bool PanelTransition::IsOpen() const
{
    return Panel().IsActiveSelf();
}

std::function<void()> PanelTransition::Answer(std::function<void()> action)
{
    return [this, asked = showing_, action = std::move(action)] {
        if (!TakeAnswer(asked))
            return;
        if (action)
            action();
        if (asked == showing_)
            Close();
    };
}

std::function<void()> PanelTransition::AnswerAfterClosing(std::function<void()> action)
{
    return [this, asked = showing_, action = std::move(action)] {
        if (!TakeAnswer(asked))
            return;
        Close();
        if (action)
            action();
    };
}

Engine::SceneObject& PanelTransition::Panel() const
{
    return parent ? *parent : owner_.Object();
}

void PanelTransition::SetInteractable(bool interactable)
{
    if (canvasGroup)
        canvasGroup->SetInteractable(interactable);
}

bool PanelTransition::TakeAnswer(int showing)
{
    return showing == showing_ && !std::exchange(isAnswered_, true);
}

} // namespace Tovak
