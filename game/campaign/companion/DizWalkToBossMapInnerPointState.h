#pragma once

#include "engine/scene/Ref.h"
#include "game/core/IState.h"

namespace Tovak {

class DizMovementController;

// Bosses are none of his business: he takes a seat at the side and watches.
class DizWalkToBossMapInnerPointState : public IState
{
public:
    explicit DizWalkToBossMapInnerPointState(DizMovementController& mover);
    void OnEnter() override;

private:
    Engine::Ref<DizMovementController> mover;
};

} // namespace Tovak
