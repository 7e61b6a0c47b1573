#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// A control that can be lifted above a dark overlay and put back.
class HighLightableObject : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void HighLight(Engine::SceneObject& parent);
    void Unhighlight();

private:
    Engine::Ref<Engine::SceneObject> replacement; // stands in its place meanwhile
    Engine::Ref<Engine::SceneObject> originalParent;
    size_t siblingIndex = 0;
};

} // namespace Tovak
