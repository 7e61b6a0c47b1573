#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/scene/World.h"

using namespace Engine;

namespace Tovak {

namespace {

// Gives an idle figure life: now and then it does one of its tricks, as long as it stands.
class Antics : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("trigger", trigger)("choice", choice)("tricks", tricks)("every", every)("pace", pace)("sits", sits);
        f("sound", sound);
    }

    void OnCreated() override { animator = Find<Animator>(); }

    void OnEnabled() override
    {
        if (pace > 0)
            animator->SetFloat("Vertical_Axis", pace);
        if (sits)
            animator->SetBool("Sit", true);
        Wait();
    }

    void OnUpdate() override
    {
        if (trigger.empty())
            return;
        if (pace == 0 && animator->GetFloat("Vertical_Axis") > 0.1f)
            Wait();
        remaining -= GetWorld().GetTime().Delta();
        if (remaining > 0)
            return;
        if (!choice.empty())
            animator->SetInt(choice, GetWorld().GetRandom().Int(0, tricks));
        animator->SetTrigger(trigger);
        if (auto* voice = Find<AudioSource>())
            voice->PlayOneShot(sound);
        Wait();
    }

private:
    void Wait() { remaining = GetWorld().GetRandom().Float(every.x, every.y); }

    std::string trigger, choice; // parameters of the animator: the trick, and which of several
    int tricks = 1;
    Vec2 every{6, 12}; // seconds
    float pace = 0;    // metres per second that its legs run on the spot
    bool sits = false;
    std::shared_ptr<Sound> sound; // on the audio source beside it
    float remaining = 0;
    Ref<Animator> animator;
};

const RegisterComponent<Antics> registration("Antics");

} // namespace

} // namespace Tovak
