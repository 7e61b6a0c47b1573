#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <vector>

namespace Engine {
class FeedbackSequence;
class Label;
class Rect;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class CarouselElement;

// Chooses one of several elements with two arrows. Its owner fills the labels that each event brings.
class Carousel : public Engine::Component
{
public:
    using Selection = Engine::Event<int, Engine::Label*, Engine::Label*>; // index, title, warning

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

    void Init(int selectedElementIndex);
    void InstaMoveElementsAndSelect(int selectedElementIndex);
    void InstaSelect(bool prev);
    void MoveElements(bool left, bool playFeedbacks); // slides all of them; ignored while they move

    Selection OnPreSelect;   // a slide begins
    Selection OnAfterSelect; // comes twice for each selection at once

    int CurrentIndex() const { return currentIndex; }

private:
    void OnElementSelected(int index);
    Engine::Routine Slide(int direction);

    std::vector<Engine::Ref<CarouselElement>> elements;
    Engine::Ref<ButtonWithFeedbacks> leftArrow, rightArrow;
    Engine::Ref<Engine::Label> titleText, warningText;
    Engine::Ref<Engine::Rect> background; // its width bounds the slides
    Engine::Ref<Engine::FeedbackSequence> OnMoveFeedbacks;
    float moveDuration = 0.3f;

    std::vector<float> positions; // as authored
    int positionIndexOffset = 0;
    int currentIndex = 0;
    Engine::RoutineHandle moveRoutine;
};

} // namespace Tovak
