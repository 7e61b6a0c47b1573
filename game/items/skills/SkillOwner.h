#pragma once

#include "engine/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/core/TypeName.h"

namespace Tovak {

// A component that a skill needs of its user. Without it the skill does less, and the log says so.
template <class T> T* PartOfSkillOwner(const Engine::SceneObject& owner)
{
    T* part = owner.Find<T>();
    if (!part)
        Engine::Log::Error(owner.Path() + " has a skill, but no " + FullNameOf(typeid(T)));
    return part;
}

} // namespace Tovak
