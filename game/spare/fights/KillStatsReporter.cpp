#include "engine/content/Fields.h"
#include "engine/scene/Component.h"
#include "game/core/stats/StatKey.h"

namespace Tovak {

namespace {

// Names the two counters of an enemy's death. Enemies report their deaths themselves.
class KillStatsReporter : public Engine::Component
{
public:
    void Describe(Engine::Fields& f) override { f("mainStat", mainStat)("enemyTypeStat", enemyTypeStat); }
    void OnDeath() {}

private:
    StatKey mainStat = StatKey::NONE, enemyTypeStat = StatKey::NONE;
};

const Engine::RegisterComponent<KillStatsReporter> registration("KillStatsReporter");

} // namespace

} // namespace Tovak
