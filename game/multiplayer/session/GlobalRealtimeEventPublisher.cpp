#include "game/multiplayer/session/GlobalRealtimeEventPublisher.h"

#include "engine/scene/PerWorld.h"

namespace Tovak {

namespace {
Engine::PerWorld<Engine::Ref<GlobalRealtimeEventPublisher>> instance;
}

GlobalRealtimeEventPublisher* GlobalRealtimeEventPublisher::Instance()
{
    return instance.Get().Get();
}

void GlobalRealtimeEventPublisher::OnCreated()
{
    instance.Set(this);
}

} // namespace Tovak
