/*
 * Declares a button that whistles and then rests for a time asked from its user. Look and
 * references come from the content, behaviour from the two functions given to Setup.
 */
#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <functional>
#include <memory>

namespace Engine {
class Image;
class Label;
class Material;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

// Whistles for the dog, and rests after it.
class WhistleButtonController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    // Both functions are called unchecked, so neither may be empty.
    void Setup(std::function<void()> OnWhistleButtonHandler, std::function<float()> GetCooldown); // seconds
    void ResetWhistleButton();
    void SetInteractable(bool interactable);

private:
    void OnPress();
    Engine::Routine Cooldown();

    Engine::Ref<Engine::Label> cooldownText;
    Engine::Color enabledColor, disabledColor{0.5f, 0.5f, 0.5f, 1};
    std::shared_ptr<Engine::Material> disabledMaterial;
    Engine::Ref<Engine::Image> image;
    Engine::Ref<ButtonWithFeedbacks> button;
    // Asked anew at each press, so a changed cooldown counts from the next one.
    std::function<float()> GetCooldown;
    std::function<void()> OnWhistleButtonHandler;
    Engine::RoutineHandle cooldown;
};

} // namespace Tovak
