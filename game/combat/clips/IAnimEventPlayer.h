#pragma once

#include "game/items/WeaponSubType.h"

#include <functional>
#include <string>

namespace Tovak {

// Times the moments of a character's attacks: when a swing lands, a shot leaves, a throw ends. It runs
// on the character's timers, so the animator only shows what happens. A component that others look for.
class IAnimEventPlayer
{
public:
    virtual ~IAnimEventPlayer() = default;
    // Anew if it still runs: what was left of the earlier run never happens.
    virtual void Play(WeaponSubType weaponType, int comboCount, float playbackSpeed) = 0;
    virtual void Stop() = 0; // running clips go on
    // One callback for each event of a clip; the latest counts.
    virtual void SubscribeToEvents(const std::string& clipName, const std::string& eventName,
                                   std::function<void()> OnInvoke) = 0;
    virtual void SetOnExitCallback(const std::string& clipName, std::function<void()> OnExit) = 0;
    virtual void UnsubscribeAllFromEvent(const std::string& clipName, const std::string& eventName) = 0;
};

} // namespace Tovak
