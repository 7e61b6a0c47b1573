#include "game/ui/screens/result/DefeatReview.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "game/bosses/common/IBossController.h"
#include "game/campaign/IInGameManager.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/LevelData.h"
#include "game/combat/IAttackable.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Item.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/items/progress/UpgradeData.h"

#include <cmath>

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<DefeatReview> registration("DefeatReview");

const IAttackable* FindBoss()
{
    for (const IAttackable* target : Service<ITracker<IAttackable>>().GetAll())
        if (target->transform().FindInParents<IBossController>())
            return target;
    return nullptr;
}

float ShareLeft(const IAttackable& boss)
{
    return Clamp01(static_cast<float>(boss.HitPoints()) /
                   static_cast<float>(std::max(1, boss.CurrentMaxHitPoints())));
}

LocalizedText UpgradeToBuy()
{
    const auto& all = Service<IUpgradesService>().GetAllUpgrades();
    for (const auto& upgrade : all)
        if (const int next = upgrade->Level() + 1;
            upgrade->GetState(next, all) == UpgradeStateType::CAN_UNLOCK)
            return upgrade->GetLocalizedLabel(next);
    return {};
}

LocalizedText WeaponToRaise()
{
    for (const auto& slot : Service<IMasterManagerService>().Dazu()->Find<Inventory>()->EquipedWeaponSlots())
        if (slot->Item && slot->Item->CanUpgrade())
            return slot->Item->ItemData->LocalizedName;
    return {};
}

} // namespace

void DefeatReview::Describe(Fields& f)
{
    f("titleText", titleText)("nearText", nearText)("adviceText", adviceText)("road", road);
    f("titles", titles)("bossLeftText", bossLeftText)("enemiesLeftText", enemiesLeftText);
    f("upgradeText", upgradeText)("weaponText", weaponText)("advices", advices);
    f.Check(!titles.empty(), "titles", "at least one");
    f.Check(!advices.empty(), "advices", "at least one");
}

void DefeatReview::OnEnabled()
{
    road->SetBar01(0);
    road->UpdateBar01(covered);
}

void DefeatReview::Review()
{
    const IAttackable* boss = Service<IMapsManagerService>().IsBossMap() ? FindBoss() : nullptr;
    if (boss)
        ReviewArena(*boss);
    else
        ReviewSubMap();
    // Nobody was close before the boss had lost half of his health.
    const float reached = boss && ShareLeft(*boss) <= 0.5f ? covered : std::min(covered, 0.6f);
    const auto count = static_cast<float>(titles.size());
    titleText->SetText(titles[std::min(titles.size() - 1, static_cast<size_t>(reached * count))]);
    Advise();
}

void DefeatReview::ReviewArena(const IAttackable& boss)
{
    const auto& maps = Service<IMapsManagerService>();
    const float left = ShareLeft(boss);
    covered = (static_cast<float>(maps.CurrentSubMapIndex()) + 1 - left) /
              static_cast<float>(maps.GetSubMapsCount());
    nearText->SetText(bossLeftText, {std::max(1, static_cast<int>(std::nearbyint(100 * left)))});
}

void DefeatReview::ReviewSubMap()
{
    const auto& maps = Service<IMapsManagerService>();
    const int needed = maps.GetSelectedLevelData()->GetMobCountPerSubmap(maps.SelectedLevelDifficulty());
    const int kills = std::min(Service<IInGameManager>().GetKillsCount(), needed);
    const float part = static_cast<float>(kills) / static_cast<float>(needed);
    covered =
        (static_cast<float>(maps.CurrentSubMapIndex()) + part) / static_cast<float>(maps.GetSubMapsCount());
    nearText->SetText(enemiesLeftText,
                      {maps.CurrentSubMapIndex() + 1, maps.GetSubMapsCount(), std::max(1, needed - kills)});
}

void DefeatReview::Advise()
{
    if (const LocalizedText upgrade = UpgradeToBuy(); !upgrade.IsEmpty())
        adviceText->SetText(upgradeText, {upgrade.Get()});
    else if (const LocalizedText weapon = WeaponToRaise(); !weapon.IsEmpty())
        adviceText->SetText(weaponText, {weapon.Get()});
    else
        adviceText->SetText(advices[nextAdvice++ % advices.size()]);
}

} // namespace Tovak
