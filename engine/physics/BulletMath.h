#pragma once

#include "engine/math/Math.h"

#include <LinearMath/btTransform.h>

// The dynamics library's vectors and ours.
namespace Engine {

inline btVector3 ToBullet(Vec3 v)
{
    return {v.x, v.y, v.z};
}

inline Vec3 FromBullet(const btVector3& v)
{
    return {v.x(), v.y(), v.z()};
}

inline btTransform ToBullet(Vec3 position, Quat rotation)
{
    return btTransform({rotation.x, rotation.y, rotation.z, rotation.w}, ToBullet(position));
}

} // namespace Engine
