#include "engine/driver/Driver.h"
#include "engine/scene/World.h"
#include "game/bosses/common/BossAttackable.h"

// What bosses add to the written commands.
namespace Tovak {

namespace {

std::string Boss(const Engine::Driver::Arguments&)
{
    const auto* boss = Engine::World::Get().Find<BossAttackable>();
    return boss ? std::to_string(boss->HitPoints()) + " " + std::to_string(boss->CurrentMaxHitPoints())
                : "none";
}

const Engine::DriverWord health("boss", "the boss's hit points and their maximum", Boss);

} // namespace

} // namespace Tovak
