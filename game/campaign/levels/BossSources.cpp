#include "game/campaign/levels/BossSources.h"

#include "engine/content/Fields.h"
#include "game/campaign/spawning/SimpleAddressablesSpawnable.h"

namespace Tovak {

void BossSources::Describe(Engine::Fields& f)
{
    f("tutorialBossSpawnable", tutorialBossSpawnable)("bossSpawnables", bossSpawnables);
    f("bossAudioClipReference", bossAudioClipReference.Reference())("bossMusicVolume", bossMusicVolume);
    f.Check(tutorialBossSpawnable != nullptr, "tutorialBossSpawnable", "the first level's boss");
    f.Check(!bossSpawnables.empty(), "bossSpawnables", "at least one boss");
}

} // namespace Tovak
