#include "engine/feedback/FloatingTextFeedback.h"

#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"

namespace Engine {

void FloatingTextFeedback::OnBegin()
{
    FloatingText::Look shown = look;
    if (shown.text.empty())
        shown.text = std::to_string(std::lround(Intensity()));
    shown.realTime = Sequence().realTime;
    shown.source = oneAtATime ? this : nullptr;
    Sequence().GetWorld().System<FloatingTexts>().Show(shown, Position() + offset);
}

void FloatingTextFeedback::Describe(Fields& fields)
{
    FeedbackStep::Describe(fields);
    fields("text", look.text)("colors", look.colors)("size", look.size)("seconds", look.seconds);
    fields("way", look.way)("offset", offset)("oneAtATime", oneAtATime);
    fields.Check(look.seconds > 0, "seconds", "a time above 0");
}

namespace {
const RegisterAsset<FloatingTextFeedback> registration("FloatingTextFeedback");
}

} // namespace Engine
