#pragma once

#include "game/core/IResetable.h"
#include "game/items/data/ItemData.h"
#include "game/items/skills/SkillType.h"

namespace Engine {
class AudioSource;
class SceneObject;
class Sound;
} // namespace Engine

namespace Tovak {

class Inventory;
class Skill;

// An active ability and what it does; one class for each way of working.
class SkillData : public ItemData, public IResetable
{
public:
    Tovak::SkillEffectType SkillEffectType = Tovak::SkillEffectType::NONE;
    Tovak::SkillType SkillType = Tovak::SkillType::NONE;
    float Cooldown = 0; // seconds, before bonuses
    std::shared_ptr<Engine::Sprite> SkillInfoIcon;
    std::shared_ptr<Engine::Sprite> SkillButtonIcon;
    std::shared_ptr<Engine::Sound> activationAudioClip;

    virtual std::string GetDescription(int level) const = 0;
    // The skill enters a slot of this character, or leaves it.
    virtual void Init(Inventory& ownerInventory, Skill& skill) = 0;
    virtual void Dispose(Inventory& ownerInventory) = 0;
    // This class only lets it be heard.
    virtual void ActivateSkill(int level, Engine::SceneObject& owner, Engine::AudioSource* audioSource);
    virtual void DeactivateSkill() {}
    void _Reset() override {}

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
