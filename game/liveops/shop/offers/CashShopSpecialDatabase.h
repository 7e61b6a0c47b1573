#pragma once

#include "engine/content/Asset.h"
#include "game/core/time/ResetTime.h"

#include <functional>
#include <vector>

namespace Engine {
class Sprite;
}

namespace Tovak {

class CashShopSpecialListing;
class ItemData;
class SkillData;
struct CashShopSpecialListingSave;

// What may become the special offer, and for how many gems.
class CashShopSpecialDatabase : public Engine::Asset
{
public:
    Tovak::ResetTime ResetTime;
    std::vector<int> ItemAmount;
    // One price for each amount.
    std::vector<int> CommonWeaponCosts, RareWeaponCosts, EpicWeaponCosts, AccCosts, SkillCosts;
    std::vector<std::shared_ptr<ItemData>> ExcludedItems;
    std::shared_ptr<SkillData> BarrierSkill, BerserkerSkill, FrenzySkill, DoctorSkill, HotFragSkill,
        SweeperSkill, LuckyCharmSkill, ThrusterSkill, TurretSkill;
    std::shared_ptr<Engine::Sprite> BarrierSprite, BerserkerFrenzySprite, CollarSprite, CommonSprite,
        DoctorSprite, EpicSprite, GroomingSprite, HotFragSweeperSprite, LuckyCharmSprite, RareSprite,
        ThrusterSprite, ToySprite, TreatSprite, TurretSprite;

    // None when nothing is on the list.
    std::shared_ptr<CashShopSpecialListing> GetSpecialListing(std::function<void()> callback) const;
    std::shared_ptr<CashShopSpecialListing> GetDataFromSave(const CashShopSpecialListingSave& save,
                                                            std::function<void()> callback) const;
    std::shared_ptr<Engine::Sprite> GetBackgroundSprite(const ItemData& item) const; // or none
    void Describe(Engine::Fields& fields) override;

private:
    const std::vector<int>* CostsOf(const ItemData& item) const; // none for what has no price
    std::vector<std::shared_ptr<ItemData>> Candidates() const;
};

} // namespace Tovak
