#pragma once

#include <cstdint>

namespace Tovak {

// One running effect.
struct EffectData
{
    uint8_t GUID = 0; // of its Effect
    bool isActive = false;
    float value = 0;         // 0 takes the effect's own
    float duration = 0;      // seconds; 0 takes the effect's own, -1 never ends
    float additionaInfo = 0; // the effect's working value
    int exitTick = 0;        // in matches
    float startTime = 0;     // game time
};

} // namespace Tovak
