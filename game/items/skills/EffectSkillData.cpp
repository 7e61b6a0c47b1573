/*
 * Runs skills that put a timed effect on their user or refill ammunition, with optional particles.
 * Activation goes through SkillData first, then the particles, then the skill's own result, whose
 * strength GetBoost derives from the level. The particle pool is kept per world and is made by
 * Init or on demand, so a Dispose by one user doesn't stop the particles of another.
 */
#include "game/items/skills/EffectSkillData.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/text/LocalizedNumber.h"
#include "game/combat/Effect.h"
#include "game/combat/IEffectsManager.h"
#include "game/combat/looks/ParticleSystemHandler.h"
#include "game/core/ServiceProvider.h"
#include "game/core/pools/Pool.h"
#include "game/items/IItemsService.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/skills/SkillOwner.h"
#include "game/items/skills/SkillsProgressionConfig.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<EffectSkillData> registration("EffectSkillData");
const Engine::RegisterAsset<BerserkerSkillData> berserkerRegistration("BerserkerSkillData");
const Engine::RegisterAsset<LuckyCharmSkillData> luckyCharmRegistration("LuckyCharmSkillData");

} // namespace

void EffectSkillData::Describe(Engine::Fields& f)
{
    SkillData::Describe(f);
    f("FirstLevelBoostPercentage", FirstLevelBoostPercentage);
    f("MaxLevelBoostPercentage", MaxLevelBoostPercentage)("Duration", Duration)("effect", effect);
    f("skillParticlesTemplate", skillParticlesTemplate)("shouldModifyPosition", shouldModifyPosition);
    f("modifyPosition", modifyPosition);
}

void EffectSkillData::Init(Inventory&, Skill&)
{
    // Prepares the pool before the first use. Neither argument matters, as the pool belongs to the
    // skill data and not to one inventory.
    MakePool();
}

// Everyone who has this skill shares the pool, and any of them may put it away.
void EffectSkillData::MakePool()
{
    // Without a template there is nothing to pool, and an existing pool is kept, so repeated calls
    // change nothing.
    if (!skillParticlesTemplate || skillParticlesPool.Get())
        return;
    // The factory captures its own shared_ptr to the template, which keeps the template alive as
    // long as the factory. A handler is added when the template brings none, because the pool
    // deals in handlers.
    skillParticlesPool.Set(std::make_shared<Pool<ParticleSystemHandler>>(
        [particles = skillParticlesTemplate]() -> ParticleSystemHandler& {
            Engine::SceneObject& object = particles->Instantiate();
            auto* handler = object.Find<ParticleSystemHandler>();
            return handler ? *handler : object.AddComponent<ParticleSystemHandler>();
        },
        [](ParticleSystemHandler&) {}));
}

void EffectSkillData::Dispose(Inventory&)
{
    // Empties the shared place before clearing, so MakePool can build a new pool later. A second
    // Dispose finds null and does nothing.
    if (const auto pool = std::exchange(skillParticlesPool.Get(), {}))
        pool->Clear();
}

void EffectSkillData::ActivateSkill(int level, Engine::SceneObject& owner, Engine::AudioSource* audioSource)
{
    SkillData::ActivateSkill(level, owner, audioSource);
    PlayParticles(owner);
    // An owner without an effects manager still gets the base activation. When there is one,
    // effect must be set, because its GUID is read.
    if (auto* effects = PartOfSkillOwner<IEffectsManager>(owner))
        effects->AddEffect({.GUID = effect->GUID, .value = GetBoost(level), .duration = Duration});
}

void EffectSkillData::PlayParticles(Engine::SceneObject& owner)
{
    // Only an inventory that answers false stops the particles; an owner without one goes on.
    const auto* inventory = owner.Find<Inventory>();
    if (inventory && !inventory->IsToldNow())
        return;
    // Another user may have disposed of the pool since Init, so it is made again if needed.
    MakePool();
    const auto pool = skillParticlesPool.Get();
    auto* effects = pool ? PartOfSkillOwner<IEffectsManager>(owner) : nullptr;
    if (!effects)
        return;
    Engine::SceneObject& anchor = effects->SkillParticlesTransform();
    ParticleSystemHandler& particles = pool->RequestObj(anchor.Position());
    // Parenting makes the particles follow the anchor. It has to precede the local position, which
    // is relative to the parent.
    particles.Transform().SetParent(&anchor);
    if (shouldModifyPosition)
        particles.Transform().SetLocalPosition(modifyPosition);
    particles.Play();
}

float EffectSkillData::GetBoost(int level) const
{
    // The two percentages are the settings for the first and the highest level; the config works
    // out the value for this one.
    return Service<IItemsService>().SkillsProgressionConfig().GetBonusPercentage(
        level, FirstLevelBoostPercentage, MaxLevelBoostPercentage);
}

std::string EffectSkillData::GetDescription(int level) const
{
    // The boost is a fraction, so 0.125 is multiplied to 12.5 and shown with one decimal.
    return LocalizedDescription.Get({Engine::LocalizedNumber(GetBoost(level) * 100, "0.0"), Duration});
}

std::string BerserkerSkillData::GetDescription(int) const
{
    // Duration is the first argument here but the second in the base, so the localized texts
    // aren't interchangeable.
    return LocalizedDescription.Get({Duration});
}

std::string LuckyCharmSkillData::GetDescription(int level) const
{
    return LocalizedDescription.Get({Engine::LocalizedNumber(GetBoost(level) * 100, "0.0")});
}

void LuckyCharmSkillData::ActivateSkill(int level, Engine::SceneObject& owner,
                                        Engine::AudioSource* audioSource)
{
    // Calls SkillData and not the direct base, whose version would also add a timed effect.
    SkillData::ActivateSkill(level, owner, audioSource);
    PlayParticles(owner);
    auto* inventory = PartOfSkillOwner<Inventory>(owner);
    if (!inventory)
        return;
    // Slots for UNARMED or NONE are passed over. The others each get one refill by the boost, so
    // two slots of the same type refill it twice.
    for (const auto& slot : inventory->EquipedWeaponSlots())
        if (slot->AllowedType != WeaponSubType::UNARMED && slot->AllowedType != WeaponSubType::NONE)
            inventory->AddBulletsFromMaxPerc(slot->AllowedType, GetBoost(level));
}

} // namespace Tovak
