#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Event.h"
#include "engine/text/Localization.h"

#include <memory>
#include <vector>

namespace Engine {
class Sprite;
}

namespace Tovak {

class UpgradeData;
struct BonusContainer;

enum class ListingType // on the upgrades screen
{
    NONE,
    SOLO,
    MULTIPLE
};

enum class UpgradeStateType
{
    UNLOCKED,
    CAN_UNLOCK,
    CAN_UNLOCK_NO_DOLLARS, // only the price is missing
    LOCKED
};

// A permanent improvement that is bought level by level. Its kinds stand in UpgradeKinds.cpp.
class UpgradeData : public Engine::Asset
{
public:
    using All = std::vector<std::shared_ptr<UpgradeData>>;

    struct RequiredUpgradePair
    {
        int Level = 1; // at least
        std::shared_ptr<Tovak::UpgradeData> UpgradeData;
        void Describe(Engine::Fields& fields);
    };
    struct UnlockRequirment
    {
        int MinLevel = 0; // of the player
        int Dollars = 0;
        std::vector<RequiredUpgradePair> RequiredUpgradePairs;
        void Describe(Engine::Fields& fields);
    };

    int GUID = 0; // the save knows it by this
    std::string Suffix;
    // One for each level; the last one serves for those beyond it.
    std::vector<Engine::LocalizedText> LocalizedLabels, LocalizedDescriptions;
    std::vector<std::shared_ptr<Engine::Sprite>> IconSprites, SlotSprites, PanelSprites;
    Tovak::ListingType ListingType = Tovak::ListingType::NONE;
    std::vector<int> Orders;
    std::vector<UnlockRequirment> UnlockRequirments; // what each level takes; as many as can be bought
    float Value = 0;                                 // for each level
    bool DontShowNotifications = false;

    Engine::Event<UpgradeData&> OnLeveled;
    Engine::Event<UpgradeData&> OnRequiredUpgradeLeveled; // one that this one waits for

    virtual Engine::LocalizedText GetLocalizedLabel(int targetLevel) const;
    virtual Engine::LocalizedText GetLocalizedDescription(int level) const;
    virtual std::string GetDescriptionText(int level) const;
    virtual std::string GetValueText(int level, bool addSign) const;
    virtual void GetBonusContainer(BonusContainer& bonusContainer) const = 0; // adds its own

    std::shared_ptr<Engine::Sprite> GetIconSprite(int level) const; // or none
    std::shared_ptr<Engine::Sprite> GetSlotSprite(int level) const;
    std::shared_ptr<Engine::Sprite> GetPanelSprite(int level) const;

    int Level() const { return level; }
    void SetLevel(int newLevel) { level = newLevel; }
    int HighestLevel() const { return static_cast<int>(UnlockRequirments.size()); }
    bool CanLevel(int targetLevel, const All& allUpgrades, bool checkDollars) const;
    UpgradeStateType GetState(int targetLevel, const All& allUpgrades) const;
    // A charged level is paid for, or does not come; a free one may pass the highest.
    bool LevelUpgrade(bool useRequirmentsAndCharge);

    void Init(const All& allUpgrades); // listens to those that it waits for
    void Describe(Engine::Fields& fields) override;

    static std::shared_ptr<UpgradeData> Find(const All& upgrades, int guid); // or none

private:
    void OnRequiredUpgradeLeveledHandler() { OnRequiredUpgradeLeveled(*this); }

    int level = 0;
};

} // namespace Tovak
