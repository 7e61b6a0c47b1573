#pragma once

#include "game/ui/screens/containers/CeremonyWeaponSlotUI.h"

namespace Tovak {

struct CashShopItemInfo;

// One thing that a listing contains. A tap tells more about it.
class CashShopListingInfoUI : public CeremonyWeaponSlotUI
{
public:
    void Describe(Engine::Fields& fields) override;

    using CeremonyWeaponSlotUI::Init;
    void Init(const CashShopItemInfo& info);
    void Enable(bool state);

private:
    Engine::Ref<Engine::Label> countText, descriptionText;
    Engine::Ref<Engine::Image> iconImage;
};

} // namespace Tovak
