#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Event.h"

namespace Tovak {

enum class MidLevelRestoreType
{
    Health,
    Ammunition
};

// What the player may restore between two sub-maps, and for how much.
class MidLevelData : public Engine::Asset
{
public:
    int healthRestoreValue = 0;     // percent of the hero's maximum
    int ammunitionRestoreValue = 0; // percent, as shown
    int gemsToRestoreHealth = 0, gemsToRestoreAmmunition = 0;
    Engine::Event<> OnRestored;

    void RestoreHealth();
    void RestoreAmmuntion();
    void RestoreByType(MidLevelRestoreType restoreType);
    bool TryRestoreWithGems(MidLevelRestoreType restoreType); // false when he can't pay
    void Describe(Engine::Fields& fields) override;

private:
    void FinishRestore();
};

} // namespace Tovak
