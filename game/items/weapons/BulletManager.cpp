/*
 * Keeps the count of bullets in the magazine and in the reserve behind it, and tells listeners
 * when they change. Setup comes first, as it supplies the sizes that the rest calculates with.
 * ConsumeBullet draws on the magazine alone, and Reload then moves bullets over from the reserve.
 */
#include "game/items/weapons/BulletManager.h"

#include "engine/log/Log.h"
#include "game/items/data/WeaponDataDatabase.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Tovak {

void BulletManager::Setup(const BulletsData& data, int newStartMagCount)
{
    subType = data.SubType;
    maxBulletCount = data.MaxBulletsCount();
    magSize = data.MagSize;
    activeMagCount = magSize;
    startMagCount = newStartMagCount;
    // One of the starting magazines is already loaded: 3 magazines of 30 leave 60 in reserve.
    bulletCount = std::max(0, (startMagCount - 1) * magSize);
}

void BulletManager::ConsumeBullet(bool& isOutOfBullets, bool& isReload)
{
    if (activeMagCount <= 0)
        Engine::Log::Error("Trying to consume bullets from empty mag!");
    else
        --activeMagCount;
    onTotalBulletsUpdated(TotalBulletCount());
    onMagsCountUpdated(MagsCount());
    onMagBulletsUpdated(activeMagCount);
    // The last bullet of a magazine sets isReload; isOutOfBullets needs an empty reserve too.
    isReload = IsReload();
    isOutOfBullets = TotalBulletCount() == 0;
}

void BulletManager::Reload()
{
    const int reserveBefore = bulletCount; // the new total, as the magazine was empty
    // A reserve of 20 fills a magazine of 30 only to 20 and drops to 0. Bullets still in the
    // magazine would be overwritten, so callers reload only when it is empty.
    activeMagCount = std::clamp(magSize, 0, bulletCount);
    bulletCount -= activeMagCount;
    onTotalBulletsUpdated(reserveBefore);
    onMagsCountUpdated(MagsCount());
    onMagBulletsUpdated(activeMagCount);
}

void BulletManager::AddBullets(float percentage, bool useTotal)
{
    const float added = static_cast<float>(useTotal ? maxBulletCount : magSize) * percentage;
    const double reserve = bulletCount + static_cast<double>(std::nearbyint(added)); // 2.5 gives 2
    // The limit covers the reserve alone, so the total may exceed it by the loaded magazine.
    // Clamping as a double keeps a huge sum from overflowing the int.
    bulletCount = static_cast<int>(std::clamp(reserve, 0.0, static_cast<double>(maxBulletCount)));
    onTotalBulletsUpdated(TotalBulletCount());
    onMagsCountUpdated(MagsCount());
}

void BulletManager::RemoveBullets(int)
{
    throw std::logic_error("Remove bullets hasn't been implemented!");
}

void BulletManager::ResetBullets(int newStartMagCount)
{
    startMagCount = newStartMagCount;
    activeMagCount = magSize;
    bulletCount = std::max(0, startMagCount * magSize);
    onTotalBulletsUpdated(TotalBulletCount());
    onMagsCountUpdated(MagsCount());
    onMagBulletsUpdated(activeMagCount);
}

void BulletManager::_Reset()
{
    // Refills without raising events, and the listeners are dropped right after.
    activeMagCount = magSize;
    bulletCount = std::max(0, startMagCount * magSize);
    onMagBulletsUpdated.Clear();
    onTotalBulletsUpdated.Clear();
    onMagsCountUpdated.Clear();
}

int BulletManager::MagsCount() const
{
    if (magSize <= 0)
        return 0;
    // A magazine begun counts as whole: 31 bullets in magazines of 30 make 2.
    return static_cast<int>(std::ceil(static_cast<float>(bulletCount) / static_cast<float>(magSize)));
}

} // namespace Tovak
