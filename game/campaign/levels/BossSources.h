#pragma once

#include "game/core/assets/AssetReferenceWrapper.h"

#include <memory>
#include <vector>

namespace Engine {
class Fields;
}

namespace Tovak {

class SimpleAddressablesSpawnable;

// The campaign's bosses and their music.
struct BossSources
{
    std::shared_ptr<SimpleAddressablesSpawnable> tutorialBossSpawnable; // of the very first level
    std::vector<std::shared_ptr<SimpleAddressablesSpawnable>> bossSpawnables;
    AssetReferenceWrapper bossAudioClipReference;
    float bossMusicVolume = 0.8f;

    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
