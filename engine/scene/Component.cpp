#include "engine/scene/Component.h"

#include "engine/log/Log.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <atomic>
#include <cxxabi.h>
#include <map>
#include <stdexcept>

namespace Engine {

namespace {

std::map<std::string, const ComponentType*>& Registered()
{
    static std::map<std::string, const ComponentType*> types;
    return types;
}

} // namespace

int NextInterfaceNumber()
{
    static std::atomic<int> last = -1; // several threads may each meet a type first
    return ++last;
}

const ComponentType* ComponentType::Find(const std::string& name)
{
    const auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second;
}

std::vector<std::string> ComponentType::Names()
{
    std::vector<std::string> names;
    for (const auto& [name, type] : Registered())
        names.push_back(name);
    return names;
}

std::string ComponentType::ReadableName(const std::type_info& info)
{
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(info.name(), nullptr, nullptr, &status), std::free);
    const std::string full = status == 0 ? name.get() : info.name();
    return full.find('<') == full.npos ? full.substr(full.rfind(':') + 1) : full;
}

void ComponentType::Register(ComponentType& type, std::string name)
{
    if (!Registered().emplace(name, &type).second)
        throw std::logic_error("two component classes are registered as " + name);
    type.name = std::move(name);
}

void Component::OnTriggerEnter(Collider&) {}
void Component::OnTriggerStay(Collider&) {}
void Component::OnTriggerExit(Collider&) {}
void Component::OnContactEnter(const Contact&) {}
void Component::OnContactStay(const Contact&) {}
void Component::OnContactExit(const Contact&) {}
void Component::OnTreeChanged(SceneObject*, bool) {}
void Component::OnApplicationPause(bool) {}
void Component::OnApplicationFocus(bool) {}
void Component::Describe(Fields&) {}

Transform& Component::GetTransform() const
{
    return *object_;
}

World& Component::GetWorld() const
{
    return object_->GetWorld();
}

bool Component::IsActiveAndEnabled() const
{
    return enabled_ && !destroyed_ && object_->IsActive();
}

void Component::SetEnabled(bool enabled)
{
    if (enabled_ == enabled || destroyed_)
        return;
    enabled_ = enabled;
    if (!created_)
        return;
    if (!enabled)
        GetWorld().Halt(*this);
    else if (object_->IsActive())
        GetWorld().Run(*this);
}

void Component::Remove()
{
    if (destroyed_)
        return;
    World& world = GetWorld();
    world.Halt(*this);
    world.GetRoutines().StopAll(*this);
    if (destroyed_) // by its own hook
        return;
    destroyed_ = true;
    if (created_)
        try {
            OnDestroyed();
        } catch (...) {
            Log::Failure(object_->Path() + ", " + type_->name, std::current_exception());
        }
    EndLife();
    auto& siblings = object_->components_;
    const auto self =
        std::find_if(siblings.begin(), siblings.end(), [this](const auto& c) { return c.get() == this; });
    world.removed_.push_back(std::move(*self));
    siblings.erase(self);
}

RoutineHandle Component::StartRoutine(Routine routine)
{
    if (destroyed_ || !object_->IsActive()) {
        Log::Error("a routine was started on the inactive object " + object_->Path());
        return {};
    }
    return GetWorld().GetRoutines().Start(*this, std::move(routine));
}

void Component::StopAllRoutines()
{
    GetWorld().GetRoutines().StopAll(*this);
}

} // namespace Engine
