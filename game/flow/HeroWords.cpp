/*
 * Answers the driver's word "hero" with one line on the hero the player steers, such as "runs,
 * rests, Popgun, seen". When the word is asked, the hero is looked up afresh and then questioned
 * about movement, attack, active weapon and place on the screen. Movement is judged from one
 * asking to the next, so the position and time of the last one are kept between calls.
 */
#include "engine/driver/Driver.h"
#include "engine/net/NetworkObject.h"
#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Display.h"
#include "game/combat/attack/PlayerAttackController.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/avatar/weapons/NetworkAttackController.h"
#include "game/multiplayer/session/MultiplayerManager.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr float SlowestRun = 2; // metres a second

// In a match his avatar, everywhere else the hero.
const SceneObject& Steered()
{
    if (const auto* match = MultiplayerManager::Instance())
        if (const NetworkObject* avatar = match->OwnAvatar())
            return avatar->Object();
    if (const SceneObject* hero = Service<IMasterManagerService>().Dazu())
        return *hero;
    throw std::runtime_error("there is no hero yet");
}

// Since this was last asked.
bool HasRun(const SceneObject& hero)
{
    // Both statics are swapped for the present values while the old ones are read, so an asking
    // also sets the start of the next stretch.
    static Vec3 before{0};
    static double asked = 0;
    const Vec3 way = hero.Position() - std::exchange(before, hero.Position());
    const double now = World::Get().GetTime().Game();
    // Height is left out, so falling or being lifted is no run. Asked again after half a second,
    // the hero must be more than 1 metre away; asked twice at the same instant on the same spot, 0
    // > 0 gives "stands".
    return Length({way.x, 0, way.z}) > SlowestRun * static_cast<float>(now - std::exchange(asked, now));
}

bool Strikes(const SceneObject& hero)
{
    if (const auto* avatar = hero.Find<NetworkAttackController>())
        return avatar->IsAttackingNow() || avatar->IsAttackingRangedNow();
    return hero.Find<PlayerAttackController>()->IsBusy();
}

bool IsSeen(const SceneObject& hero)
{
    const Camera* camera = Camera::Main();
    if (!camera)
        return false;
    // A point behind the camera can still project inside the screen's bounds, hence the test of
    // the depth z.
    const Vec3 pixel = camera->WorldToScreen(hero.Position());
    const Vec2 size = World::Get().System<Display>().Size();
    return pixel.z > 0 && pixel.x > 0 && pixel.y > 0 && pixel.x < size.x && pixel.y < size.y;
}

const DriverWord word("hero", "what the player's hero does and holds: runs, strikes, Popgun, seen",
                      [](const auto&) {
                          const SceneObject& hero = Steered();
                          const LiveWeaponRecord* weapon = hero.Find<Inventory>()->ActiveWeapon();
                          return std::string(HasRun(hero) ? "runs, " : "stands, ") +
                                 (Strikes(hero) ? "strikes, " : "rests, ") +
                                 (weapon ? weapon->Weapon->WeaponData->Name() : "nothing") +
                                 (IsSeen(hero) ? ", seen" : ", unseen");
                      });

} // namespace

} // namespace Tovak
