/*
 * Selection comes in two ways. An arrow or Init switches at once: the chosen element is shown, the
 * others are hidden, and the listeners are told. MoveElements instead starts a routine that shifts
 * the elements by one place along the x positions recorded in OnCreated, with one event at the
 * start and one after moveDuration. Init stops a running slide first, so that routine's closing
 * event cannot follow the new selection.
 */
#include "game/ui/framework/carousel/Carousel.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/carousel/CarouselElement.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<Carousel> registration("Carousel");

int Wrapped(int index, size_t count)
{
    const int size = static_cast<int>(count);
    // A remainder keeps the sign of the index: for -1 and 4 elements, -1 % 4 is -1, and adding 4
    // gives 3, the last index. count must not be 0.
    return (index % size + size) % size;
}

} // namespace

void Carousel::Describe(Fields& fields)
{
    fields("elements", elements)("leftArrow", leftArrow)("rightArrow", rightArrow);
    fields("titleText", titleText)("warningText", warningText)("background", background);
    fields("OnMoveFeedbacks", OnMoveFeedbacks)("moveDuration", moveDuration);
}

void Carousel::OnCreated()
{
    for (size_t i = 0; i < elements.size(); ++i) {
        elements[i]->Setup(static_cast<int>(i));
        elements[i]->OnSelected.Add(this, &Carousel::OnElementSelected);
        elements[i]->Enable(false);
        positions.push_back(elements[i]->X());
    }
    leftArrow->AddListenerBeforeFeedbacks(this, [this] { InstaSelect(true); });
    rightArrow->AddListenerBeforeFeedbacks(this, [this] { InstaSelect(false); });
}

void Carousel::Init(int selectedElementIndex)
{
    moveRoutine.Stop();
    InstaMoveElementsAndSelect(selectedElementIndex);
}

void Carousel::InstaMoveElementsAndSelect(int selectedElementIndex)
{
    // The shown element already raises OnElementSelected from Enable, while currentIndex is still
    // the old one; the call below follows with the new index in place.
    for (size_t i = 0; i < elements.size(); ++i)
        elements[i]->Enable(static_cast<int>(i) == selectedElementIndex);
    currentIndex = selectedElementIndex;
    OnElementSelected(currentIndex);
}

void Carousel::InstaSelect(bool prev)
{
    if (!elements.empty())
        InstaMoveElementsAndSelect(Wrapped(currentIndex + (prev ? -1 : 1), elements.size()));
}

void Carousel::MoveElements(bool left, bool playFeedbacks)
{
    if (moveRoutine.IsRunning() || elements.empty())
        return;
    if (playFeedbacks)
        Utils::PlayInRealTime(OnMoveFeedbacks);
    moveRoutine = StartRoutine(Slide(left ? -1 : 1));
}

void Carousel::OnElementSelected(int index)
{
    OnAfterSelect(index, titleText.Get(), warningText.Get());
}

Routine Carousel::Slide(int direction)
{
    positionIndexOffset = Wrapped(positionIndexOffset + direction, elements.size());
    const float reach = background ? background->Size().x / 2 : 0;
    for (size_t i = 0; i < elements.size(); ++i) {
        // With three elements and an offset of 2, element 0 goes to place 2, element 1 to place 0
        // and element 2 to place 1.
        const int place = Wrapped(static_cast<int>(i) + positionIndexOffset, elements.size());
        const float x = positions[static_cast<size_t>(place)];
        if (elements[i]->Object().IsActive())
            elements[i]->StartRoutine(elements[i]->Move(x, direction, moveDuration, {-reach, reach}));
        else
            elements[i]->InstaMove(x, false);
    }
    OnPreSelect(positionIndexOffset, titleText.Get(), warningText.Get());
    co_await Seconds(moveDuration);
    OnElementSelected(positionIndexOffset);
}

} // namespace Tovak
