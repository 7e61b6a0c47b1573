#pragma once

#include "engine/scene/Component.h"
#include "game/core/ITrackable.h"

namespace Tovak {

class SubMapInfo;

// Groups one sub-map of a map's scene. Only the inner root comes and goes, so that the sub-map is
// known while it sleeps.
class MapRoot : public Engine::Component, public ITrackable
{
public:
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    int Index() const { return index; } // its place in the map, from 0
    Engine::SceneObject* MapInnerRoot() const { return mapInnerRoot.Get(); }
    Tovak::SubMapInfo* SubMapInfo(); // none on maps without boss
    Engine::Vec3 GetWorldPosition() const override;
    // The water of a sub-map that is left stays a little longer.
    void Enable(bool enable, float waterDisappearDelay);

private:
    Engine::Routine HideWater(float delay);

    int index = 0;
    Engine::Ref<Engine::SceneObject> mapInnerRoot, water;
    Engine::Ref<Tovak::SubMapInfo> subMapInfo;
    bool soughtWater = false;
};

} // namespace Tovak
