#pragma once

#include "engine/physics/Layer.h"

namespace Tovak {

// The layers that a match knows. They can be set, for a place where they mean something else.
struct ObjectLayer
{
    static inline Engine::Layer Default = Engine::Layer::Default;
    static inline Engine::Layer Agent = Engine::Layer::Agent;
    static inline Engine::Layer Target = Engine::Layer::Target;
    static inline Engine::Layer CharacterController = Engine::Layer::Agent; // of walking avatars
    static inline Engine::Layer FirstPerson = Engine::Layer::FirstPerson;
    static inline Engine::Layer ThirdPerson = Engine::Layer::ThirdPerson;
    static inline Engine::Layer Interaction = Engine::Layer::Interaction;
};

struct ObjectLayerMask
{
    static inline Engine::LayerMask Default = Engine::MaskOf(Engine::Layer::Default);
    static inline Engine::LayerMask Agent = Engine::MaskOf(Engine::Layer::Agent);
    static inline Engine::LayerMask Target = Engine::MaskOf(Engine::Layer::Target);
    static inline Engine::LayerMask Environment = Default;
    static inline Engine::LayerMask HitTargets = Agent | Target;
    static inline Engine::LayerMask BlockingProjectiles = Default | Agent | Target;
};

} // namespace Tovak
