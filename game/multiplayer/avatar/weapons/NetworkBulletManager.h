#pragma once

#include "engine/net/Networked.h"
#include "game/items/weapons/IBulletManager.h"

namespace Tovak {

// The ammunition of one weapon sub-type of an avatar. The server sets it up; its player's phone counts along.
class NetworkBulletManager : public Engine::NetworkBehaviour, public IBulletManager
{
public:
    Engine::Networked<WeaponSubType> subType{this, "SubType"};
    Engine::Networked<uint8_t> activeMagCount{this, "activeMagCount",
                                              &NetworkBulletManager::OnActiveMagCountChanged};
    Engine::Networked<uint8_t> bulletCount{this, "bulletCount",
                                           &NetworkBulletManager::OnTotalBulletsChanged}; // in reserve
    Engine::Networked<uint8_t> maxBulletCount{this, "maxBulletCount"};                    // of them
    Engine::Networked<uint8_t> magSize{this, "magSize"}, startMagCount{this, "startMagCount"};
    Engine::Networked<bool> IsInited{this, "IsInited"};

    WeaponSubType SubType() const override { return subType; }
    bool IsReload() const override { return activeMagCount == 0; }
    int ActiveMagCount() const override { return activeMagCount; }
    int MaxBulletCount() const override { return maxBulletCount; }
    int MagSize() const override { return magSize; }
    int BulletCount() const override { return bulletCount; }
    int TotalBulletCount() const override { return bulletCount + activeMagCount; }
    Engine::Event<int>& OnMagBulletsUpdated() override { return onMagBulletsUpdated; }
    Engine::Event<int>& OnTotalBulletsUpdated() override { return onTotalBulletsUpdated; }
    Engine::Event<int>& OnMagsCountUpdated() override { return onMagsCountUpdated; }

    void Setup(const BulletsData& data, int newStartMagCount) override;
    void AddBullets(float percentage, bool useTotal) override;
    void Reload() override;
    void RemoveBullets(int count) override; // raises: nobody takes bullets away in a match
    void ConsumeBullet(bool& isOutOfBullets, bool& isReload) override;
    void ResetBullets(int newStartMagCount) override;
    void SetMagStartCount(int) override {}
    void _Reset() override;

private:
    void Fill();
    // The events come with the changes, once a frame, and not for each tick that runs again.
    void OnActiveMagCountChanged();
    void OnTotalBulletsChanged();

    Engine::Event<int> onMagBulletsUpdated, onTotalBulletsUpdated, onMagsCountUpdated;
};

} // namespace Tovak
