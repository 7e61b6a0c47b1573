/*
 * Describes a hero to the content system and answers questions about it: its mesh and material,
 * the bonuses earned at a level, and the animator for a weapon sub-type. The animators come from
 * content as a list, which OnEnabled turns into the map that GetOverrideController reads, so it
 * has to run first.
 */
#include "game/items/data/HeroData.h"

#include "engine/animation/AnimatorController.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/GuidIndex.h"
#include "game/items/data/UnlockRequirement.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<HeroData> registration("HeroData");

} // namespace

namespace {

// An exception that leaves GetAsset is logged under the given text and stops here. The caller gets
// no error back, so it must not count on OnLoaded having run.
void Load(AssetReferenceWrapper& asset, AssetReferenceWrapper::Loaded OnLoaded, const char* what)
{
    try {
        asset.GetAsset(std::move(OnLoaded));
    } catch (...) {
        Engine::Log::Failure(what, std::current_exception());
    }
}

} // namespace

void HeroData::GetMesh(AssetReferenceWrapper::Loaded OnLoaded)
{
    Load(meshAsset, std::move(OnLoaded), "loading a hero's mesh");
}

void HeroData::GetMaterial(AssetReferenceWrapper::Loaded OnLoaded)
{
    Load(materialAsset, std::move(OnLoaded), "loading a hero's material");
}

// Null means that the sub-type isn't listed or that its entry has no animator; the caller can't
// tell which.
std::shared_ptr<Engine::AnimatorController> HeroData::GetOverrideController(WeaponSubType subType) const
{
    const auto found = overrideWeaponControllersDict.find(subType);
    return found == overrideWeaponControllersDict.end() ? nullptr : found->second;
}

BonusContainer HeroData::GetBonus(int level) const
{
    BonusContainer bonus;
    // Each entry is tested, so the list needs no order. With entries for levels 1, 3 and 5, a hero
    // of level 3 gets the first two added up.
    for (const HeroBonus& entry : BonusList)
        if (entry.RequireLevel <= level)
            bonus += BonusContainer::Of(entry.BonusType, entry.BonusValue);
    return bonus;
}

void HeroData::OnEnabled()
{
    // AddNew raises on a key that is already there, so without this a second run would fail on its
    // first entry.
    overrideWeaponControllersDict.clear();
    for (const HeroWeaponOverrideAnimators& entry : overrideWeaponAnimators)
        AddNew(overrideWeaponControllersDict, entry.WeaponSubType, entry.OverrideAnimator, "an animator");
}

void HeroData::Describe(Engine::Fields& f)
{
    // The base call brings in the guid, its check and the other fields that each item has.
    ItemData::Describe(f);
    f("IsDefault", IsDefault)("UnlockRequirement", UnlockRequirement)("BonusList", BonusList);
    f("meshAsset", meshAsset.Reference())("materialAsset", materialAsset.Reference());
    f("idleAnimator", idleAnimator)("ExpCardItemData", ExpCardItemData)("MapSprite", MapSprite);
    f("HealthBarSpriteLeft", HealthBarSpriteLeft)("HealthBarSpriteRight", HealthBarSpriteRight);
    f("overrideWeaponAnimators", overrideWeaponAnimators);
}

void HeroData::HeroBonus::Describe(Engine::Fields& f)
{
    f("RequireLevel", RequireLevel)("BonusType", BonusType)("BonusValue", BonusValue);
}

void HeroData::HeroWeaponOverrideAnimators::Describe(Engine::Fields& f)
{
    f("OverrideAnimator", OverrideAnimator)("WeaponSubType", WeaponSubType);
}

} // namespace Tovak
