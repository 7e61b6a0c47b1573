/*
 * Holds what content says about one hero, on top of the common item fields. Bonuses and animators
 * are lists of small structs that describe themselves field by field. The animators are also kept
 * in a private map for quick lookup, filled by OnEnabled.
 */
#pragma once

#include "game/core/assets/AssetReferenceWrapper.h"
#include "game/items/WeaponSubType.h"
#include "game/items/bonuses/BonusContainer.h"
#include "game/items/data/ItemData.h"

#include <map>
#include <vector>

namespace Engine {
// Used here only through shared_ptr, for which a declaration is enough.
class AnimatorController;
}

namespace Tovak {

class UnlockRequirement;

// A playable character.
class HeroData : public ItemData
{
public:
    struct HeroBonus
    {
        int RequireLevel = 0; // the hero level from which it counts
        // The member bears the name of its type, so the type has to be written with its namespace;
        // the same goes for WeaponSubType and UnlockRequirement below.
        Tovak::BonusType BonusType = Tovak::BonusType::NONE;
        float BonusValue = 0;
        void Describe(Engine::Fields& fields);
    };
    struct HeroWeaponOverrideAnimators
    {
        std::shared_ptr<Engine::AnimatorController> OverrideAnimator;
        Tovak::WeaponSubType WeaponSubType = Tovak::WeaponSubType::UNARMED;
        void Describe(Engine::Fields& fields);
    };

    bool IsDefault = false; // the one a player starts with
    std::shared_ptr<Tovak::UnlockRequirement> UnlockRequirement;
    // Entries add up: a higher level keeps what the lower ones gave.
    std::vector<HeroBonus> BonusList;
    AssetReferenceWrapper meshAsset;
    AssetReferenceWrapper materialAsset;
    std::shared_ptr<Engine::AnimatorController> idleAnimator; // of the figure in menus
    std::shared_ptr<ItemData> ExpCardItemData;                // pays for its levels
    std::shared_ptr<Engine::Sprite> MapSprite;
    std::shared_ptr<Engine::Sprite> HealthBarSpriteLeft, HealthBarSpriteRight;
    // Each sub-type may appear once; a second entry for it makes OnEnabled raise.
    std::vector<HeroWeaponOverrideAnimators> overrideWeaponAnimators;

    // Loads through the hero's own wrapper, the one that RelaseMesh releases. Whoever holds this
    // HeroData shares that wrapper, and GetMaterial and ReleaseMaterial work alike on the other
    // one.
    void GetMesh(AssetReferenceWrapper::Loaded OnLoaded);
    void GetMaterial(AssetReferenceWrapper::Loaded OnLoaded);
    void RelaseMesh() { meshAsset.ReleaseAsset(); }
    void ReleaseMaterial() { materialAsset.ReleaseAsset(); }
    std::shared_ptr<Engine::AnimatorController> GetOverrideController(WeaponSubType subType) const; // or none
    BonusContainer GetBonus(int level) const;

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    // Derived from overrideWeaponAnimators and empty until OnEnabled; not a field of the content.
    std::map<WeaponSubType, std::shared_ptr<Engine::AnimatorController>> overrideWeaponControllersDict;
};

} // namespace Tovak
