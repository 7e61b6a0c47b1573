#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"

#include <functional>

namespace Engine {

class SceneObject;

// An object tree that is made again and again: a bullet, an enemy, a screen's row. It is read at
// its first use, and named by other content like any asset.
class Template : public Asset
{
public:
    // The copy's hooks run before this returns when it lands in an active place. `prepare` sees
    // the finished tree before any of them.
    SceneObject& Instantiate(SceneObject* parent = nullptr,
                             const std::function<void(SceneObject&)>& prepare = {}) const;
    SceneObject& Instantiate(Vec3 position, Quat rotation, SceneObject* parent = nullptr) const;

    void Describe(Fields&) override {}
};

} // namespace Engine
