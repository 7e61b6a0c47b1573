/*
 * Plays the box's part in the ceremony by setting animator triggers and reacting to calls from the
 * clips. Enable hides the box, PlayIntroAnimation shows it and starts the drop, and
 * PlayOpenAnimation starts the burst. At the marked moments the clips call the two handlers, which
 * first tell their listeners and then start the effects.
 */
#include "game/items/containers/ContainerCeremonyController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ClipCall.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/visual/Material.h"
#include "engine/visual/Model.h"
#include "engine/visual/Particles.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<ContainerCeremonyController> registration("ContainerCeremonyController");
// Ties the name used in the clip to the method, so renaming one requires renaming the other.
const ClipCall<ContainerCeremonyController>
    landing("HandleLandingAnimationEvent", &ContainerCeremonyController::HandleLandingAnimationEvent);
const ClipCall<ContainerCeremonyController> opening("HandleOpenAnimationEvent",
                                                    &ContainerCeremonyController::HandleOpenAnimationEvent);

const NameHash introHash("Intro"), openHash("Open");

} // namespace

void ContainerCeremonyController::Describe(Fields& f)
{
    f("starParticles", starParticles)("landFeedbacks", landFeedbacks)("openFeedbacks", openFeedbacks);
}

void ContainerCeremonyController::Enable(bool state)
{
    // Both values of state hide the object; PlayIntroAnimation is what shows it again.
    Object().SetActive(false);
    if (!state)
        for (const auto& stars : starParticles)
            stars->Stop();
}

void ContainerCeremonyController::UpdateRarityMaterial(std::shared_ptr<Material> material)
{
    FindInChildren<Model>()->SetMaterial(std::move(material));
}

void ContainerCeremonyController::PlayIntroAnimation()
{
    // Shown before the trigger is set, because Enable left the object inactive.
    Object().SetActive(true);
    Find<Animator>()->SetTrigger(introHash);
}

void ContainerCeremonyController::PlayOpenAnimation()
{
    Find<Animator>()->SetTrigger(openHash);
}

void ContainerCeremonyController::HandleLandingAnimationEvent()
{
    OnLandAnimationEvent();
    // Restarted rather than just played, so stars left from an earlier landing begin anew.
    for (const auto& stars : starParticles)
        stars->Restart();
    if (landFeedbacks)
        landFeedbacks->Play();
}

void ContainerCeremonyController::HandleOpenAnimationEvent()
{
    OnOpenAnimationEvent();
    if (openFeedbacks)
        openFeedbacks->Play();
}

} // namespace Tovak
