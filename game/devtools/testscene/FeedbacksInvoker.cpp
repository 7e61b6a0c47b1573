/*
 * A press of the space key plays the feedback sequence that was assigned to the component's field;
 * as long as none is assigned, the key does nothing.
 */
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

using namespace Engine;

namespace Tovak {

namespace {

// The space key plays a sequence.
class FeedbacksInvoker : public Component
{
public:
    void Describe(Fields& f) override { f("feedbacks", feedbacks); }
    void OnUpdate() override
    {
        if (feedbacks && GetWorld().System<Input>().WasPressed(Key::Space))
            feedbacks->Play();
    }

private:
    Ref<FeedbackSequence> feedbacks;
};

const RegisterComponent<FeedbacksInvoker> registration("FeedbacksInvoker");

} // namespace

} // namespace Tovak
