#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"
#include "engine/scene/Ref.h"

#include <cstdint>
#include <string>

namespace Engine {
class SceneObject;
class Template;
} // namespace Engine

namespace Tovak {

class IBonusManager;
struct EffectData;

// What a running effect works on.
struct EffectContext
{
    Engine::Ref<Engine::SceneObject> target;
    Engine::Ref<IBonusManager> targetBonusManager;
    float deltaTime = 0;
    Engine::Ref<Engine::SceneObject> particlesTransform;
};

// A timed change of a unit. Content holds the originals; a unit shows a copy of each that runs.
class Effect : public Engine::Asset
{
public:
    uint8_t GUID = 0;
    float value = 0;                                     // unless the one who gives the effect says otherwise
    float duration = 0;                                  // seconds; 0 works once, -1 never ends
    std::string _name;                                   // for authors
    std::shared_ptr<Engine::Template> particlesTemplate; // or none
    Engine::Vec3 positionOffset{0};                      // of the particles

    // What it does.
    virtual void StartData(EffectContext&, EffectData&) const {}
    virtual void FinishData(EffectContext&, EffectData&) const {}
    virtual void UpdateData(EffectContext&, EffectData&) const {}
    virtual void OnReset(EffectContext&, EffectData&) const {}

    // What is seen of it: only on a copy.
    virtual void ActivateRender(EffectContext& context, const EffectData& data);
    virtual void UpdateRender(EffectContext& context, const EffectData& data);
    void DiscardRender();
    bool IsFinished = false;

    void Describe(Engine::Fields& fields) override;

private:
    Engine::Ref<Engine::SceneObject> particles;
};

} // namespace Tovak
