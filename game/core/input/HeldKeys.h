#pragma once

#include "engine/input/Input.h"
#include "engine/math/Math.h"

#include <vector>

namespace Tovak {

// The keys that an automatic player holds down, and where he points.
class HeldKeys
{
public:
    void Hold(Engine::Key key, bool down);
    bool Holds(Engine::Key key) const;
    void Walk(Engine::Vec3 direction); // the nearest of the eight ways that keys can go; zero to stand
    void StrikeAt(Engine::Vec3 chest); // until the key is let go in the next frame
    void LetGo();

private:
    std::vector<Engine::Key> held;
};

} // namespace Tovak
