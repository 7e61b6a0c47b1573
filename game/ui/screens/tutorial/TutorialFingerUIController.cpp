/*
 * Places the tutorial's pointing hand and a speech bubble beside it. Enable must come before Say,
 * because it hides the bubble and sets the position from which Say measures.
 */
#include "game/ui/screens/tutorial/TutorialFingerUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<TutorialFingerUIController> registration("TutorialFingerUIController");
}

void TutorialFingerUIController::Describe(Fields& f)
{
    f("pointDownRotation", pointDownRotation)("pointUpRotation", pointUpRotation);
    f("bubble", bubble)("words", words);
}

void TutorialFingerUIController::Enable(bool state, Vec3 pointerPosition, TutorialFingerDirection direction)
{
    Object().SetActive(state);
    // Hidden on every call, so words from an earlier step do not stay with a new target.
    bubble->Object().SetActive(false);
    if (!state)
        return;
    const bool pointsUp = direction == TutorialFingerDirection::POINT_UP;
    Object().SetPosition(pointerPosition);
    Object().SetLocalRotation(FromEuler(pointsUp ? pointUpRotation : pointDownRotation));
}

// Beside the hand, where there is more room.
void TutorialFingerUIController::Say(const LocalizedText& text)
{
    bubble->Object().SetActive(!text.IsEmpty());
    words->SetText(text);
    const Area display = bubble->ParentRect()->ScreenArea();
    const Area hand = Find<Rect>()->ScreenArea();
    // Half of both widths is the distance between centres at which the edges just touch. A bubble
    // 300 wide and a hand 100 wide give 200; with the display's centre at 960 and the hand at
    // 1500, the bubble goes left, to 1300.
    const float away = 0.5f * (bubble->ScreenArea().Size().x + hand.Size().x);
    const Vec2 place = hand.Center() + Vec2(hand.Center().x > display.Center().x ? -away : away, 0);
    bubble->Object().SetPosition(Vec3(place, 0));
}

} // namespace Tovak
