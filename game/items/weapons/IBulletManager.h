#pragma once

#include "engine/scene/Event.h"
#include "game/core/IResetable.h"
#include "game/items/WeaponSubType.h"

namespace Tovak {

struct BulletsData;

// The ammunition of one weapon sub-type, shared by all such weapons of a character.
class IBulletManager : public IResetable
{
public:
    virtual WeaponSubType SubType() const = 0;
    virtual bool IsReload() const = 0;      // the magazine is empty
    virtual int ActiveMagCount() const = 0; // bullets in the magazine
    virtual int MaxBulletCount() const = 0; // of the reserve
    virtual int MagSize() const = 0;
    virtual int BulletCount() const = 0; // the reserve
    virtual int TotalBulletCount() const = 0;

    virtual Engine::Event<int>& OnMagBulletsUpdated() = 0;
    virtual Engine::Event<int>& OnTotalBulletsUpdated() = 0;
    virtual Engine::Event<int>& OnMagsCountUpdated() = 0; // the reserve, in magazines

    // `startMagCount` counts the loaded magazine here, and comes on top of it in ResetBullets.
    virtual void Setup(const BulletsData& data, int startMagCount) = 0;
    virtual void AddBullets(float percentage, bool useTotal) = 0; // of a magazine, or of the full reserve
    virtual void Reload() = 0;
    virtual void RemoveBullets(int count) = 0;
    virtual void ConsumeBullet(bool& isOutOfBullets, bool& isReload) = 0;
    virtual void ResetBullets(int startMagCount) = 0;
    virtual void SetMagStartCount(int count) = 0;
};

} // namespace Tovak
