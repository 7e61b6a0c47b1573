#pragma once

#include "engine/content/Asset.h"

#include <cstdint>

namespace Engine {
class Sprite;
}

namespace Tovak {

namespace DailyLogin {

// Weapons by quality and kind, then boxes that open at once.
enum class RewardType
{
    DOLLARS,
    GEMS,
    COMMON_MELEE,
    COMMON_PISTOL,
    COMMON_RIFLE,
    COMMON_SHOTGUN,
    COMMON_ROCKET,
    RARE_MELEE,
    RARE_PISTOL,
    RARE_RIFLE,
    RARE_SHOTGUN,
    RARE_ROCKET,
    COMMON_WEAPON_CONTAINER,
    COMMON_ACC_CONTAINER,
    RARE_WEAPON_CONTAINER,
    RARE_ACC_CONTAINER,
    EPIC_WEAPON_CONTAINER,
    EPIC_ACC_CONTAINER
};

} // namespace DailyLogin

// One reward of a day on which the player comes back.
class LoginRewardData : public Engine::Asset
{
public:
    uint16_t guid = 0; // in saves
    DailyLogin::RewardType RewardType = DailyLogin::RewardType::DOLLARS;
    int RewardAmount = 1;                       // boxes always come alone
    std::shared_ptr<Engine::Sprite> RewardIcon; // the weapon's own, once it is known
    bool IsRandomReward = false;                // the weapon is drawn when a cycle begins
    uint16_t RewardGUID = 0;                    // the weapon; 0 for none

    bool IsContainer() const { return RewardType >= DailyLogin::RewardType::COMMON_WEAPON_CONTAINER; }
    void Roll();
    void Restore(uint16_t weapon);
    void Grant() const; // a box is opened, but nothing is saved

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
