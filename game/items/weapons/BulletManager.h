/*
 * Declares the ammunition counter, which keeps the loaded magazine apart from the reserve and has
 * an event for each figure that displays follow: magazine, total and reserve in magazines.
 */
#pragma once

#include "game/items/weapons/IBulletManager.h"

namespace Tovak {

class BulletManager : public Engine::Trackable, public IBulletManager
{
public:
    WeaponSubType SubType() const override { return subType; }
    // Looks at the magazine only, so it is also true when the reserve is empty; whoever wants to
    // reload has to check the total as well.
    bool IsReload() const override { return activeMagCount == 0; }
    int ActiveMagCount() const override { return activeMagCount; }
    int MaxBulletCount() const override { return maxBulletCount; }
    int MagSize() const override { return magSize; }
    int BulletCount() const override { return bulletCount; }
    int TotalBulletCount() const override { return bulletCount + activeMagCount; }

    Engine::Event<int>& OnMagBulletsUpdated() override { return onMagBulletsUpdated; }
    Engine::Event<int>& OnTotalBulletsUpdated() override { return onTotalBulletsUpdated; }
    Engine::Event<int>& OnMagsCountUpdated() override { return onMagsCountUpdated; }

    // Sets the counts without raising events, so listeners have to read the starting values
    // themselves.
    void Setup(const BulletsData& data, int startMagCount) override;
    void AddBullets(float percentage, bool useTotal) override;
    void Reload() override;
    void RemoveBullets(int count) override; // raises
    void ConsumeBullet(bool& isOutOfBullets, bool& isReload) override;
    void ResetBullets(int startMagCount) override;
    void SetMagStartCount(int) override {}
    void _Reset() override; // drops all listeners

private:
    int MagsCount() const;

    WeaponSubType subType = WeaponSubType::NONE;
    // `bulletCount` leaves out the loaded magazine, and `maxBulletCount` limits only this reserve.
    int maxBulletCount = 0, bulletCount = 0;
    int magSize = 0, activeMagCount = 0;
    // Remembered so that _Reset can refill without being given a count.
    int startMagCount = 0;
    Engine::Event<int> onMagBulletsUpdated, onTotalBulletsUpdated, onMagsCountUpdated;
};

} // namespace Tovak
