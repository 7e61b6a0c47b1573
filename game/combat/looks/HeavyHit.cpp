/*
 * Holds the fighter's and the victim's figures still for the same time and plays the feedbacks
 * where the victim is.
 */
#include "game/combat/looks/HeavyHit.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/visual/Model.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<HeavyHit> registration("HeavyHit");
}

void HeavyHit::Describe(Fields& f)
{
    f("figure", figure)("feedbacks", feedbacks)("hold", hold);
}

void HeavyHit::Show(const SceneObject& victim, bool withFigure)
{
    if (figure && withFigure)
        figure->HoldStill(hold);
    if (auto* struck = victim.FindInChildren<Model>())
        struck->HoldStill(hold);
    // A blow that lands while they still play starts no new shock, but has held the figures all
    // the same.
    if (feedbacks && !feedbacks->IsPlaying()) // shocks of the camera add up
        feedbacks->Play(victim.Position());
}

} // namespace Tovak
