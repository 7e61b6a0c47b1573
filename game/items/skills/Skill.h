#pragma once

#include "engine/scene/Ref.h"
#include "game/core/time/ITimersManager.h"
#include "game/items/owned/LevelledItem.h"

namespace Engine {
class AudioSource;
class SceneObject;
} // namespace Engine

namespace Tovak {

class Inventory;
class SkillData;

// A skill with its cooldown, which runs among the timers of the character that has it equipped.
class Skill : public LevelledItem
{
public:
    Skill(std::shared_ptr<Tovak::SkillData> skillData, int level);

    std::shared_ptr<Tovak::SkillData> SkillData;
    TimerHandle timerHandle = TimerHandle::UNDEFINED; // set by the slot, before Init
    Engine::Event<float> OnTimerUpdated;              // seconds left
    Engine::Event<bool> OnCanBeUsedChanged;

    void Init(Inventory& ownerInventory);
    void Dispose(Inventory& ownerInventory);
    void LevelUp(bool applyCost) override;
    // False, and nothing happens, while it cools down.
    bool ActivateSkill(Engine::SceneObject& owner, Engine::AudioSource* audioSource, bool ignoreCooldown);
    float RemainingCooldown() const;
    bool CanBeUsed() const;
    void EndCooldown();
    void _Reset(); // the same, and drops all listeners
    std::string GetDescription() const;

protected:
    int HighestLevel() const override;
    Price PriceOf(int level) const override;

private:
    void Tell(bool canBeUsed);

    Engine::Ref<Inventory> inventory; // while equipped
    Engine::Ref<ITimersManager> timersManager;
};

} // namespace Tovak
