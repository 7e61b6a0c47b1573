#include "game/bosses/common/GroundSpots.h"

#include "engine/log/Log.h"
#include "game/campaign/units/BaseMovementController.h"

using namespace Engine;

namespace Tovak {

bool GroundSpots::IsInMap(Vec3 spot)
{
    constexpr float Near = 3; // metres
    NavHit place;
    return Navigation::Sample(spot, Near, place, BaseMovementController::WalkableMask());
}

bool GroundSpots::IsCrowded(Vec3 spot, std::span<const Vec3> earlier, float distance)
{
    for (size_t i = 1; i < earlier.size(); ++i)
        if (Distance(spot, earlier[i]) < distance)
            return true;
    return false;
}

Vec3 GroundSpots::Draw(int mostDraws, const std::function<Vec3()>& draw,
                       const std::function<bool(Vec3)>& isGood)
{
    Vec3 spot = draw();
    for (int draws = 1; !isGood(spot); ++draws) {
        if (draws >= mostDraws) {
            Log::Info("BAD POINT ADDED!");
            break;
        }
        spot = draw();
    }
    return spot;
}

} // namespace Tovak
