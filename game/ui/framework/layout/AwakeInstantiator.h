#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Template;
}

namespace Tovak {

// Brings another object along when its own is created.
class AwakeInstantiator : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

private:
    std::shared_ptr<Engine::Template> obj;
};

} // namespace Tovak
