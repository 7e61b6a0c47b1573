#include "game/ui/screens/map/MapsUIController.h"

#include "engine/content/Fields.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<MapsUIController> registration("MapsUIController");
}

void MapsUIController::Describe(Engine::Fields& f)
{
    UIScreenController::Describe(f);
    f("closeButton", closeButton)("startButton", startButton);
}

void MapsUIController::OnStart()
{
    closeButton->AddListenerBeforeFeedbacks(this, &MapsUIController::MoveBackward);
    startButton->AddListenerBeforeFeedbacks(this, [this] {
        OnMapStart(ServiceProvider::GetService<IMapsManagerService>().GetSelectedMapInfo());
    });
}

void MapsUIController::Init(std::function<void(std::shared_ptr<MapInfo>)> OnMapPointSelected)
{
    OnMapStart = std::move(OnMapPointSelected);
}

} // namespace Tovak
