#include "game/core/input/HeldKeys.h"

#include "engine/scene/World.h"
#include "engine/visual/Camera.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

void HeldKeys::Hold(Key key, bool down)
{
    if (down == Holds(key))
        return;
    World::Get().System<Input>().AddKey(key, down);
    if (down)
        held.push_back(key);
    else
        std::erase(held, key);
}

bool HeldKeys::Holds(Key key) const
{
    return std::ranges::find(held, key) != held.end();
}

void HeldKeys::Walk(Vec3 direction)
{
    const Vec3 way = Normalized(direction);
    constexpr float Tilted = 0.38f; // the sine of half an eighth of a turn
    Hold(Key::D, way.x > Tilted);
    Hold(Key::A, way.x < -Tilted);
    Hold(Key::W, way.z > Tilted);
    Hold(Key::S, way.z < -Tilted);
}

void HeldKeys::StrikeAt(Vec3 chest)
{
    const Camera* camera = Camera::Main();
    if (!camera)
        return;
    World::Get().System<Input>().SetPointerPosition(Vec2(camera->WorldToScreen(chest)));
    Hold(Key::F, true);
}

void HeldKeys::LetGo()
{
    for (const Key key : std::vector(held))
        Hold(key, false);
}

} // namespace Tovak
