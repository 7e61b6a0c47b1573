#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <functional>
#include <memory>
#include <string>

namespace Engine {
class FeedbackSequence;
class Image;
class Label;
class Material;
class Sprite;
} // namespace Engine

namespace Tovak {

class Skill;

// Uses one equipped skill and shows how long it still rests. Stands on a Button.
class SkillButtonController : public Engine::Component
{
public:
    void OnUpdate() override;
    void Describe(Engine::Fields& fields) override;

    // No skill leaves the button empty.
    void Init(std::shared_ptr<Skill> skill, int slotIndex, std::function<void(int)> ActivateSkill,
              std::function<bool(int)> CanActivate, Engine::Color disabledColor,
              std::shared_ptr<Engine::Sprite> emptySprite,
              std::function<void(const std::string& skillName)> OnActivated,
              std::shared_ptr<Engine::Material> disabledMaterial);
    void SetEmpty();
    void SetAvailable(bool available, bool playFeedbacks);

private:
    void Follow(std::shared_ptr<Skill> next);
    void OnClickHandler();
    void OnCooldownUpdated(float timeElapsed) { UpdateButtonCooldown(timeElapsed); }
    void UpdateButtonCooldown(float remaingTime);
    void OnCanBeUsedChanged(bool canBeUsed);

    Engine::Ref<Engine::Image> disc; // behind the picture; an empty place has none
    Engine::Ref<Engine::Label> cooldownText;
    Engine::Ref<Engine::FeedbackSequence> OnActivatedFeedbacks, OnFailedToActivateFeedbacks,
        OnAvailableFeedbacks;
    Engine::Color enabledColor;

    Engine::Ref<Engine::Image> image;
    Engine::Color disabledColor;
    std::shared_ptr<Engine::Material> disabledMaterial;
    std::shared_ptr<Engine::Sprite> emptySprite;
    std::function<void(const std::string&)> OnSkillButtonActivated;
    std::function<void(int)> ActivateSkill;
    std::function<bool(int)> CanActivate;
    std::shared_ptr<Skill> skill;
    int slotIndex = 0;
    int timeElapsedInt = 0; // what the text says
    bool isShownAvailable = false;
    int readyFrames = 0; // in which it could be used, and isn't shown so
};

} // namespace Tovak
