/*
 * Limits how far the handle travels in one step and tells whether it was moved at all. Its place
 * of rest is local zero; Advance measures from the world position stored by the last Reset or
 * Advance.
 */
#include "game/devtools/testscene/WeaponBarrelHandle.h"

#include "engine/content/Fields.h"
#include "game/devtools/testscene/WeaponBarrelOffsetAdjuster.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<WeaponBarrelHandle> registration("WeaponBarrelHandle");
}

void WeaponBarrelHandle::Describe(Fields& f)
{
    f("maxMagnitude", maxMagnitude);
}

bool WeaponBarrelHandle::IsDragged() const
{
    const Vec3 way = GetTransform().LocalPosition();
    // The length is squared, so the threshold is 0.00001 metres.
    return glm::dot(way, way) >= 1e-10f;
}

void WeaponBarrelHandle::Reset()
{
    GetTransform().SetLocalPosition(Vec3(0));
    prevPos = GetTransform().Position();
}

void WeaponBarrelHandle::Advance()
{
    if (IsDragged())
        GetTransform().SetPosition(MoveTowards(prevPos, GetTransform().Position(), maxMagnitude));
    prevPos = GetTransform().Position();
}

} // namespace Tovak
