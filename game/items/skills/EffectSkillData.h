#pragma once

#include "engine/math/Math.h"
#include "engine/scene/PerWorld.h"
#include "game/items/skills/SkillData.h"

namespace Engine {
class Template;
}

namespace Tovak {

class Effect;
class ParticleSystemHandler;
template <class T> class Pool;

// Puts a timed effect on its user; a level makes it stronger.
class EffectSkillData : public SkillData
{
public:
    float FirstLevelBoostPercentage = 0, MaxLevelBoostPercentage = 0; // fractions
    float Duration = 0;                                               // seconds
    std::shared_ptr<Effect> effect;
    std::shared_ptr<Engine::Template> skillParticlesTemplate; // or none
    bool shouldModifyPosition = false;
    Engine::Vec3 modifyPosition{0}; // of the particles, at the user

    std::string GetDescription(int level) const override;
    void Init(Inventory& ownerInventory, Skill& skill) override;
    void Dispose(Inventory& ownerInventory) override;
    void ActivateSkill(int level, Engine::SceneObject& owner, Engine::AudioSource* audioSource) override;

    void Describe(Engine::Fields& fields) override;

protected:
    float GetBoost(int level) const;
    void PlayParticles(Engine::SceneObject& owner);
    void MakePool();

    Engine::PerWorld<std::shared_ptr<Pool<ParticleSystemHandler>>> skillParticlesPool;
};

// An effect whose strength is not told.
class BerserkerSkillData : public EffectSkillData
{
public:
    std::string GetDescription(int level) const override;
};

// Refills the ammunition of the equipped weapons.
class LuckyCharmSkillData : public EffectSkillData
{
public:
    std::string GetDescription(int level) const override;
    void ActivateSkill(int level, Engine::SceneObject& owner, Engine::AudioSource* audioSource) override;
};

} // namespace Tovak
