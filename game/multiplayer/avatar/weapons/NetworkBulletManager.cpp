#include "game/multiplayer/avatar/weapons/NetworkBulletManager.h"

#include "game/items/data/WeaponDataDatabase.h"

#include <algorithm>
#include <cmath>

namespace Tovak {

namespace {
const Engine::RegisterComponent<NetworkBulletManager> registration("NetworkBulletManager");
uint8_t Byte(int value)
{
    return static_cast<uint8_t>(std::clamp(value, 0, 255));
}
} // namespace

void NetworkBulletManager::Setup(const BulletsData& data, int startMags)
{
    subType = data.SubType;
    magSize = Byte(data.MagSize);
    maxBulletCount = Byte(data.MaxBulletsCount());
    IsInited = true;
    ResetBullets(startMags);
}

void NetworkBulletManager::ResetBullets(int startMags)
{
    startMagCount = Byte(startMags);
    activeMagCount = magSize.Get();
    bulletCount = Byte(startMags * magSize);
}

void NetworkBulletManager::AddBullets(float percentage, bool useTotal)
{
    const float base = useTotal ? maxBulletCount : magSize;
    bulletCount = std::max<uint8_t>(
        bulletCount, Byte(std::min<int>(maxBulletCount,
                                        bulletCount + static_cast<int>(std::nearbyint(base * percentage)))));
}

void NetworkBulletManager::Reload()
{
    const uint8_t moved = std::min<uint8_t>(bulletCount, magSize);
    activeMagCount = moved;
    bulletCount -= moved;
}

void NetworkBulletManager::ConsumeBullet(bool& isOutOfBullets, bool& isReload)
{
    activeMagCount = Byte(activeMagCount - 1);
    isReload = IsReload();
    isOutOfBullets = TotalBulletCount() == 0;
}

} // namespace Tovak
