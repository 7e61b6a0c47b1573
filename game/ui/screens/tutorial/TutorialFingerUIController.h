#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/campaign/tutorial/TutorialFingerDirection.h"

namespace Engine {
class Label;
class Rect;
} // namespace Engine

namespace Tovak {

// The finger that points at what to press. Its pivot is the tip.
class TutorialFingerUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Enable(bool state, Engine::Vec3 pointerPosition = Engine::Vec3(0),
                TutorialFingerDirection direction = TutorialFingerDirection::POINT_DOWN);
    void Say(const Engine::LocalizedText& text); // what the control is for; nothing when it is empty

private:
    Engine::Ref<Engine::Rect> bubble;
    Engine::Ref<Engine::Label> words;
    Engine::Vec3 pointDownRotation{0}, pointUpRotation{0, 0, 180}; // degrees
};

} // namespace Tovak
