/*
 * Answers both requests with NoStore, posted to the World instead of called from within the
 * request, so callers meet the same order as with a slow store.
 */
#include "game/platform/DesktopReviews.h"

#include "engine/scene/World.h"

namespace Platform {

void DesktopReviews::RequestFlow(std::function<void(int, const ReviewInfo&)> answer)
{
    Engine::World::Get().Post([answer = std::move(answer)] { answer(NoStore, {}); });
}

void DesktopReviews::LaunchFlow(const ReviewInfo&, std::function<void(int)> answer)
{
    Engine::World::Get().Post([answer = std::move(answer)] { answer(NoStore); });
}

} // namespace Platform
