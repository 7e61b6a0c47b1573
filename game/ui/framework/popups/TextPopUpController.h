#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Engine {
class Label;
}

namespace Tovak {

// A line of text that fades by itself.
class TextPopUpController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

    void ShowPopUp(const std::string& content); // nothing while hidden

private:
    Engine::Routine Show(std::string content);

    Engine::Ref<Engine::Label> text;
    float durationNormal = 2;
    float durationFadeOut = 0.5f;
    Engine::RoutineHandle routine;
};

} // namespace Tovak
