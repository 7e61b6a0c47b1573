#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Ref.h"

#include <vector>

namespace Engine {
class SceneObject;
}

namespace Tovak {

// Whom a pick-up or a turret means.
class SpawnableTargetAssignerBase : public Engine::Asset
{
public:
    using Targets = std::vector<Engine::SceneObject*>;
    virtual Targets GetTargets() const = 0;
    void Describe(Engine::Fields&) override {}
};

class DazuTargetAssigner : public SpawnableTargetAssignerBase
{
public:
    Targets GetTargets() const override;
};

class DizTargetAssigner : public SpawnableTargetAssignerBase
{
public:
    Targets GetTargets() const override;
};

class DizAndDazuTargetAssigner : public SpawnableTargetAssignerBase
{
public:
    Targets GetTargets() const override;
};

// All that enemies and bosses are at the moment.
class EnemiesTargetAssigner : public SpawnableTargetAssignerBase
{
public:
    Targets GetTargets() const override;
};

} // namespace Tovak
