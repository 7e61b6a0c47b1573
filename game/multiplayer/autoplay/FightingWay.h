#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Ref.h"

namespace Engine {
class NetworkObject;
}

namespace Tovak {

// What a steady beginner would do next in a match: go for whoever is nearest, around what is in the way, and
// strike as soon as his weapon reaches him. For trying out matches.
class FightingWay
{
public:
    void Think(float seconds); // once a frame

    Engine::Vec3 Walk() const { return walk; }                  // a direction; zero to stand
    Engine::Vec3 Target() const { return target; }              // of the blow
    bool Strikes() const { return strikes; }                    // in this frame
    Engine::NetworkObject* Own() const { return avatar.Get(); } // none while he has no avatar

private:
    Engine::Vec3 NearestEnemy() const; // the way to him; zero for nobody
    void TakeWeapon() const;

    Engine::Ref<Engine::NetworkObject> avatar;
    Engine::Vec3 walk{0}, target{0}, placeBefore{0}, detour{0};
    float untilStrike = 0, untilLook = 0, onDetour = 0; // seconds
    bool strikes = false;
};

} // namespace Tovak
