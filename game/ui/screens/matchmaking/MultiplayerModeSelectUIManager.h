#pragma once

#include "game/ui/screens/matchmaking/MultiplayerModeSelectButtonController.h"

#include <vector>

namespace Tovak {

// The buttons of the online modes, of which one is chosen.
class MultiplayerModeSelectUIManager : public Engine::Component
{
public:
    using OnMode = MultiplayerModeSelectButtonController::OnMode;

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override { DisableAllButtons(); }

    void Setup(OnMode OnModeSelect); // hears every choice
    void SelectFirst();
    void SelectRandom(const OnMode& OnRandomModeSelected);
    void DisableAllButtons(); // only their highlights

private:
    void OnModeSelected(const std::shared_ptr<GameModeConfig>& mode);

    std::vector<Engine::Ref<MultiplayerModeSelectButtonController>> buttons;
    OnMode OnModeSelect;
};

} // namespace Tovak
