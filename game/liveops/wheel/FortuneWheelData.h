#pragma once

#include "engine/content/Asset.h"
#include "engine/content/Fields.h"

#include <cstdint>

namespace Engine {
class Sprite;
}

namespace Tovak {

class ItemData;
class Reward;

namespace FortuneWheel {

// How a segment's reward is found. Of all these only RANDOM_COMMON_WEAPON, RANDOM_RARE_WEAPON, RANDOM_ACC
// and COMMON_WEAPON_CONTAINER find one by themselves.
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
    RANDOM_COMMON_WEAPON,
    RANDOM_RARE_WEAPON,
    RANDOM_EPIC_WEAPON,
    RANDOM_ACC,
    COMMON_WEAPON_CONTAINER,
    COMMON_ACC_CONTAINER,
    RARE_WEAPON_CONTAINER,
    RARE_ACC_CONTAINER,
    EPIC_WEAPON_CONTAINER,
    EPIC_ACC_CONTAINER
};

} // namespace FortuneWheel

// One segment of the wheel.
class FortuneWheelData : public Engine::Asset
{
public:
    FortuneWheel::RewardType RewardType = FortuneWheel::RewardType::DOLLARS;
    int RewardAmount = 1; // of an item that is drawn
    std::shared_ptr<Engine::Sprite> RewardIcon;
    Engine::Inline<Reward> reward; // goes before everything else

    // 0 draws anew; otherwise the item that was drawn before, as long as it exists.
    std::shared_ptr<Reward> GetReward(uint16_t itemGUID) const;
    void Describe(Engine::Fields& fields) override;

private:
    std::shared_ptr<ItemData> Draw() const;
};

} // namespace Tovak
