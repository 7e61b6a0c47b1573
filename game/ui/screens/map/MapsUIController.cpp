#include "game/ui/screens/map/MapsUIController.h"

#include "engine/content/Fields.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<MapsUIController> registration("MapsUIController");
}

void MapsUIController::Describe(Engine::Fields& f)
{
    UIScreenController::Describe(f);
    f("closeButton", closeButton);
}

void MapsUIController::OnStart()
{
    closeButton->AddListenerBeforeFeedbacks(this, &MapsUIController::MoveBackward);
}

void MapsUIController::Init(std::function<void(std::shared_ptr<MapInfo>)> OnMapPointSelected)
{
    OnMapStart = std::move(OnMapPointSelected);
}

} // namespace Tovak
