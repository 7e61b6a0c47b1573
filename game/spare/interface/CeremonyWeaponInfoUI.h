#pragma once

#include "game/ui/screens/iteminfo/WeaponInfoUI.h"

namespace Tovak {

class WeaponData;

// What a revealed weapon is like at its first level.
class CeremonyWeaponInfoUI : public WeaponInfoUI
{
public:
    void Init(std::shared_ptr<WeaponData> weaponData); // fills the panel; its owner shows it

protected:
    void RefreshValues() override;

private:
    std::shared_ptr<WeaponData> weaponData;
};

} // namespace Tovak
