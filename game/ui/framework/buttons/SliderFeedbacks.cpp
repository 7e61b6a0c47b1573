#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/Component.h"
#include "engine/ui/Slider.h"
#include "game/ui/framework/Utils.h"

using namespace Engine;

namespace Tovak {

namespace {

// Answers a finger that moves the slider beside it with the sequence beside it.
class SliderFeedbacks : public Component
{
public:
    void OnCreated() override { Find<Slider>()->Changed.Add(this, &SliderFeedbacks::OnChanged); }

private:
    void OnChanged()
    {
        auto* feedbacks = Find<FeedbackSequence>();
        const bool isByFinger = Find<Slider>()->State() == ControlState::Pressed; // not by the game
        if (feedbacks && isByFinger && !feedbacks->IsPlaying())
            Utils::PlayInRealTime(feedbacks);
    }
};

const RegisterComponent<SliderFeedbacks> registration("SliderFeedbacks");

} // namespace

} // namespace Tovak
