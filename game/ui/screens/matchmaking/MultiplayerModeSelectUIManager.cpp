#include "game/ui/screens/matchmaking/MultiplayerModeSelectUIManager.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<MultiplayerModeSelectUIManager>
    registration("MultiplayerModeSelectUIManager");
constexpr int MostPicks = 100;
} // namespace

void MultiplayerModeSelectUIManager::Describe(Engine::Fields& f)
{
    f("buttons", buttons);
    f.Check(!buttons.empty(), "buttons", "at least one");
}

void MultiplayerModeSelectUIManager::Setup(OnMode OnModeSelect)
{
    this->OnModeSelect = std::move(OnModeSelect);
    for (const auto& button : buttons)
        button->Setup([this](const auto& mode) { OnModeSelected(mode); });
}

void MultiplayerModeSelectUIManager::OnModeSelected(const std::shared_ptr<GameModeConfig>& mode)
{
    DisableAllButtons();
    if (OnModeSelect)
        OnModeSelect(mode);
}

void MultiplayerModeSelectUIManager::SelectFirst()
{
    buttons.front()->ManualSelect(OnModeSelect);
}

void MultiplayerModeSelectUIManager::SelectRandom(const OnMode& OnRandomModeSelected)
{
    const int count = static_cast<int>(buttons.size());
    for (int pick = 0; pick < MostPicks; ++pick) {
        const int index = GetWorld().GetRandom().Int(0, count);
        if (buttons[static_cast<size_t>(index)]->ManualSelect(OnRandomModeSelected))
            return;
    }
}

void MultiplayerModeSelectUIManager::DisableAllButtons()
{
    for (const auto& button : buttons)
        button->SetActive(false);
}

} // namespace Tovak
