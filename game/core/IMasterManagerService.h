#pragma once

#include "game/core/GameMode.h"
#include "game/core/IService.h"

namespace Engine {
class SceneObject;
}

namespace Tovak {

// What gameplay asks of the master game manager.
class IMasterManagerService : public IService
{
public:
    virtual GameMode CurrentGameMode() const = 0;
    virtual void SetCurrentGameMode(GameMode mode) = 0;
    // Moves the object out of any map scene, so that it outlives the map.
    virtual void SetSpawnParentTransformAsParent(Engine::SceneObject& object) = 0;
    // The follow camera: movement and attacks are relative to it.
    virtual Engine::SceneObject& GetVirtualCamera() const = 0;
    virtual Engine::SceneObject* Dazu() const = 0; // the hero, who stays for the whole run
};

} // namespace Tovak
