/*
 * Makes an instance of a template as soon as its own object is created, and logs the template's
 * name first. The template must be set, as it is used untested.
 */
#include "game/ui/framework/layout/AwakeInstantiator.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<AwakeInstantiator> registration("AwakeInstantiator");
}

void AwakeInstantiator::Describe(Engine::Fields& fields)
{
    fields("obj", obj);
}

void AwakeInstantiator::OnCreated()
{
    Engine::Log::Info("Instantiated obj " + obj->Name());
    obj->Instantiate();
}

} // namespace Tovak
