/*
 * As soon as its object is created, this component writes the name of the template it was given to
 * the log and instantiates it, without keeping hold of the result.
 */
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/scene/Component.h"

#include <memory>

namespace Tovak {

namespace {

// Brings another object along when its own is created.
class AwakeInstantiator : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

private:
    std::shared_ptr<Engine::Template> obj;
};

const Engine::RegisterComponent<AwakeInstantiator> registration("AwakeInstantiator");

} // namespace

void AwakeInstantiator::Describe(Engine::Fields& fields)
{
    fields("obj", obj);
}

void AwakeInstantiator::OnCreated()
{
    // The name is read through obj, so a template must be set in the content.
    Engine::Log::Info("Instantiated obj " + obj->Name());
    obj->Instantiate();
}

} // namespace Tovak
