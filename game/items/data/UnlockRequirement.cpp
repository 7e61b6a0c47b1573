/*
 * Decides whether a hero can be unlocked and what the player is shown for it, either by paying an
 * amount of a currency or by having reached a player level. Both kinds ask a service for the
 * player's present state, so an earlier yes from CanUnlock can be out of date, and the result of
 * Unlock is what counts.
 */
#include "game/items/data/UnlockRequirement.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/liveops/shop/CurrencyData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<CurrencyUnlockRequirment> currency("CurrencyUnlockRequirment");
const Engine::RegisterAsset<LevelUnlockRequirment> level("LevelUnlockRequirment");

} // namespace

bool CurrencyUnlockRequirment::CanUnlock() const
{
    return Service<IResourcesService>().HasEnoughCurrency(currencyData->PaymentType, amount);
}

bool CurrencyUnlockRequirment::Unlock()
{
    return Service<IResourcesService>().TryPayWithCurrency(currencyData->PaymentType, amount);
}

UnlockRequirement::Shown CurrencyUnlockRequirment::GetLocalizedDescription() const
{
    return {std::to_string(amount), currencyData->CurrencyColor, currencyData->CurrencySprite};
}

void CurrencyUnlockRequirment::Describe(Engine::Fields& f)
{
    f("currencyData", currencyData)("amount", amount);
    // The other methods use currencyData without testing it, so a missing currency has to be
    // caught here.
    f.Check(currencyData != nullptr, "currencyData", "the name of a currency");
}

bool LevelUnlockRequirment::CanUnlock() const
{
    // Reaching the level is enough: with level 5, a player at 4 is refused and one at 5 passes.
    return Service<IPlayerLevelService>().GetCurrentLevel() >= level;
}

UnlockRequirement::Shown LevelUnlockRequirment::GetLocalizedDescription() const
{
    return {descriptionLocalized.Get({level}), textColor, nullptr};
}

void LevelUnlockRequirment::Describe(Engine::Fields& f)
{
    f("level", level)("textColor", textColor)("descriptionLocalized", descriptionLocalized);
}

} // namespace Tovak
