#include "game/multiplayer/avatar/weapons/NetworkBulletManager.h"

#include "engine/log/Log.h"
#include "game/items/data/WeaponDataDatabase.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Tovak {

namespace {

const Engine::RegisterComponent<NetworkBulletManager> registration("NetworkBulletManager");

uint8_t Byte(int count)
{
    return static_cast<uint8_t>(std::clamp(count, 0, 255));
}

} // namespace

void NetworkBulletManager::Setup(const BulletsData& data, int newStartMagCount)
{
    subType = data.SubType;
    maxBulletCount = Byte(data.MaxBulletsCount());
    magSize = Byte(data.MagSize);
    startMagCount = Byte(newStartMagCount);
    IsInited = true;
    Fill();
}

void NetworkBulletManager::Fill()
{
    activeMagCount = magSize;
    bulletCount = Byte(startMagCount * magSize);
}

// Who started with more than there is room for keeps it.
void NetworkBulletManager::AddBullets(float percentage, bool useTotal)
{
    const float base = useTotal ? maxBulletCount : magSize;
    const int added = static_cast<int>(std::nearbyint(base * percentage));
    const int most = std::max(bulletCount, maxBulletCount);
    bulletCount = Byte(std::min(bulletCount + added, most));
}

void NetworkBulletManager::ConsumeBullet(bool& isOutOfBullets, bool& isReload)
{
    if (activeMagCount == 0)
        Engine::Log::Error("Trying to consume bullets from empty mag!");
    else
        activeMagCount -= 1;
    isReload = IsReload();
    isOutOfBullets = TotalBulletCount() == 0;
}

void NetworkBulletManager::Reload()
{
    const uint8_t moved = std::min<uint8_t>(bulletCount, magSize);
    activeMagCount = moved;
    bulletCount -= moved;
}

void NetworkBulletManager::RemoveBullets(int)
{
    throw std::logic_error("Remove bullets hasn't been implemented!");
}

void NetworkBulletManager::ResetBullets(int newStartMagCount)
{
    startMagCount = Byte(newStartMagCount);
    Fill();
}

void NetworkBulletManager::_Reset()
{
    Fill();
}

void NetworkBulletManager::OnActiveMagCountChanged()
{
    OnTotalBulletsChanged();
    onMagBulletsUpdated(activeMagCount);
}

void NetworkBulletManager::OnTotalBulletsChanged()
{
    onTotalBulletsUpdated(TotalBulletCount());
    onMagsCountUpdated(magSize ? (bulletCount + magSize - 1) / magSize : 0);
}

} // namespace Tovak
