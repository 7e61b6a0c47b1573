#pragma once

#include "engine/net/Networked.h"
#include "game/items/weapons/IBulletManager.h"

namespace Tovak {

// The magazines of the weapons in hand.
class NetworkBulletManager : public Engine::NetworkBehaviour, public IBulletManager
{
public:
    Engine::Networked<WeaponSubType> subType{this, "SubType"};
    Engine::Networked<uint8_t> activeMagCount{this, "activeMagCount", &NetworkBulletManager::OnMagChanged};
    Engine::Networked<uint8_t> bulletCount{this, "bulletCount", &NetworkBulletManager::OnReserveChanged};
    Engine::Networked<uint8_t> maxBulletCount{this, "maxBulletCount"}, magSize{this, "magSize"},
        startMagCount{this, "startMagCount"};
    Engine::Networked<bool> IsInited{this, "IsInited"};

    WeaponSubType SubType() const override { return subType; }
    bool IsReload() const override { return activeMagCount == 0; }
    int ActiveMagCount() const override { return activeMagCount; }
    int MaxBulletCount() const override { return maxBulletCount; }
    int MagSize() const override { return magSize; }
    int BulletCount() const override { return bulletCount; }
    int TotalBulletCount() const override { return bulletCount + activeMagCount; }
    Engine::Event<int>& OnMagBulletsUpdated() override { return onMag; }
    Engine::Event<int>& OnTotalBulletsUpdated() override { return onTotal; }
    Engine::Event<int>& OnMagsCountUpdated() override { return onMags; }

    void Setup(const BulletsData& data, int startMags) override;
    void AddBullets(float percentage, bool useTotal) override;
    void Reload() override;
    void RemoveBullets(int) override {}
    void ConsumeBullet(bool& isOutOfBullets, bool& isReload) override;
    void ResetBullets(int startMags) override;
    void SetMagStartCount(int) override {}
    void _Reset() override { ResetBullets(startMagCount); }

private:
    void OnMagChanged() { onMag(activeMagCount); }
    void OnReserveChanged()
    {
        onTotal(TotalBulletCount());
        onMags(magSize ? (bulletCount + magSize - 1) / magSize : 0);
    }
    Engine::Event<int> onMag, onTotal, onMags;
};

} // namespace Tovak
