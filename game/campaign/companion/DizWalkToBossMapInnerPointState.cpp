/*
 * Runs the dog to his target point in a boss arena and turns him towards its look point on
 * arrival. Without an arena, a target point or walkable ground near it, no move is ordered and
 * only a log line is written.
 */
#include "game/campaign/companion/DizWalkToBossMapInnerPointState.h"

#include "engine/log/Log.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/companion/DizMovementController.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/campaign/maps/WalkableGround.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

DizWalkToBossMapInnerPointState::DizWalkToBossMapInnerPointState(DizMovementController& mover) : mover(mover)
{
}

void DizWalkToBossMapInnerPointState::OnEnter()
{
    SubMapInfo* const arena = Service<IMapsManagerService>().GetCurrentMapRoot().SubMapInfo();
    const SceneObject* const place = arena ? arena->DizTargetPoint() : nullptr;
    const auto ground = place ? WalkableGround::Nearest(place->Position()) : std::nullopt;
    if (!ground) {
        Log::Info("Can't Find Start Point, Diz");
        return;
    }
    // The look point may be missing or gone by the time he arrives. His own height is used so that
    // he turns without tilting.
    const auto face = [this, view = Ref(arena->DizLookPoint())] {
        if (!view)
            return;
        const Vec3 point = view->Position();
        mover->GetTransform().LookAt({point.x, mover->GetTransform().Position().y, point.z});
    };
    mover->GoToPoint(*ground, face, Vec3(0), true);
}

} // namespace Tovak
