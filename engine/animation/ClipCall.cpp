#include "engine/animation/ClipCall.h"

#include "engine/log/Log.h"

#include <map>

namespace Engine {

namespace {

using Callers = std::vector<std::function<bool(SceneObject&, const std::shared_ptr<Asset>&)>>;

std::map<std::string, Callers>& Registered()
{
    static std::map<std::string, Callers> callers;
    return callers;
}

} // namespace

void ClipCalls::Register(std::string name, Caller caller)
{
    Registered()[std::move(name)].push_back(std::move(caller));
}

bool ClipCalls::IsKnown(const std::string& name)
{
    return Registered().contains(name);
}

bool ClipCalls::Run(SceneObject& animated, const std::string& name, const std::shared_ptr<Asset>& asset)
{
    const auto callers = Registered().find(name);
    if (callers == Registered().end())
        return false;
    for (SceneObject* object = &animated; object; object = object->Parent()) {
        bool done = false;
        for (const auto& caller : callers->second)
            try {
                done |= caller(*object, asset);
            } catch (...) {
                done = true;
                Log::Failure(animated.Path() + ", " + name, std::current_exception());
            }
        if (done)
            return true;
    }
    return false;
}

} // namespace Engine
