/*
 * Keeps the publisher where Instance() finds it: OnCreated stores the object, and before that the
 * lookup gives none.
 */
#include "game/multiplayer/session/GlobalRealtimeEventPublisher.h"

#include "engine/scene/PerWorld.h"

namespace Tovak {

GlobalRealtimeEventPublisher* GlobalRealtimeEventPublisher::Instance()
{
    return Engine::instanceOf<GlobalRealtimeEventPublisher>.Get().Get();
}

void GlobalRealtimeEventPublisher::OnCreated()
{
    Engine::instanceOf<GlobalRealtimeEventPublisher>.Set(this);
}

} // namespace Tovak
