/*
 * Filters a spawn list by the ammunition that its templates carry. To learn the kind, BulletsOf
 * makes a copy of the template, reads it and destroys it at once.
 */
#include "game/campaign/spawning/AllowedBullets.h"

#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "game/campaign/spawning/BaseSpawnable.h"
#include "game/campaign/spawning/IBulletsPickUp.h"

namespace Tovak {

namespace {

// Looks at one that never comes to life.
WeaponSubType BulletsOf(const ISpawnableDataContainer& definition)
{
    WeaponSubType type = WeaponSubType::NONE;
    const auto& prefab = dynamic_cast<const BaseSpawnable&>(definition).Prefab();
    const auto look = [&type](Engine::SceneObject& object) {
        // Switched off while it is still being made, so that it doesn't start up.
        object.SetActive(false);
        if (const auto* bullets = object.Find<IBulletsPickUp>())
            type = bullets->WeaponSubType();
    };
    prefab->Instantiate(nullptr, look).Destroy();
    return type;
}

} // namespace

void KeepAllowedBullets(SpawnsListBase::Spawnables& spawnables, const std::vector<WeaponSubType>& allowed)
{
    if (allowed.empty())
        return;
    std::erase_if(spawnables, [&allowed](const auto& spawnable) {
        const WeaponSubType type = BulletsOf(*spawnable);
        // NONE marks what is no ammunition, and that stays whatever is allowed.
        return type != WeaponSubType::NONE &&
               std::find(allowed.begin(), allowed.end(), type) == allowed.end();
    });
}

} // namespace Tovak
