#include "game/combat/CombatRoom.h"

#include "engine/content/Fields.h"
#include "game/combat/looks/MeshSplatterService.h"
#include "game/combat/looks/SplatterManager.h"
#include "game/combat/rules/CombatCollisionsConfig.h"
#include "game/combat/rules/CombatService.h"
#include "game/combat/rules/EffectsDB.h"
#include "game/combat/rules/EnvironmentWeaponTypeDamagePairs.h"
#include "game/combat/rules/ProgressionConfig.h"
#include "game/core/ServiceRoster.h"

namespace Tovak {

class DazuAttackable;
class DizAttackable;
class IAttackable;
class Turret;

void CombatRoom::Describe(Engine::Fields& f)
{
    f("enemiesProgressionConfig", enemiesProgressionConfig);
    f("bossesProgressionConfig", bossesProgressionConfig)("effectsDB", effectsDB);
    f("collisionsConfig", collisionsConfig)("environmentTypeDamagePairs", environmentTypeDamagePairs);
}

void CombatRoom::Register(ServiceRoster& services) const
{
    services.AddTrackers<IAttackable, Turret, DazuAttackable, DizAttackable>();
    services.Add<ICombatService>([this] {
        return std::make_shared<CombatService>(enemiesProgressionConfig, bossesProgressionConfig, effectsDB,
                                               collisionsConfig, environmentTypeDamagePairs);
    });
    services.Add<ISplatterService>(
        [] { return std::make_shared<MeshSplatterService>(std::make_unique<SplatterManager>()); });
}

} // namespace Tovak
