#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/screens/hud/HealthBarController.h"

using namespace Engine;

namespace Tovak {

namespace {

// A heart that beats, seen and heard, while little health is left.
class LowHealthSign : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("healthBar", healthBar)("beat", beat)("share", share)("interval", interval);
    }

    void OnUpdate() override
    {
        const float left = healthBar->Share();
        untilBeat -= GetWorld().GetTime().Delta(); // a game that stands is silent
        if (left <= 0 || left >= share || untilBeat > 0)
            return;
        untilBeat = interval;
        beat->Play();
    }

    void OnDisabled() override { Find<CanvasGroup>()->SetAlpha(0); } // in the middle of a beat

private:
    Ref<HealthBarController> healthBar;
    Ref<FeedbackSequence> beat;
    float share = 0.25f;
    float interval = 1; // seconds
    float untilBeat = 0;
};

const RegisterComponent<LowHealthSign> registration("LowHealthSign");

} // namespace

} // namespace Tovak
