#include "game/campaign/tutorial/CombatTutorialHints.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "game/campaign/tutorial/CombatTutorialDatabase.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/screens/tutorial/ICombatTutorialUIService.h"

#include <algorithm>

namespace Tovak {

void CombatTutorialHints::Show(int text)
{
    Engine::LocalizedText words = data->localizedDialogues[static_cast<size_t>(text)];
    const Engine::LocalizedText withKeys(words.Key() + " by keys");
    if (Engine::World::Get().System<Engine::Input>().IsDesktop() && withKeys.Fault().empty())
        words = withKeys;
    Service<ICombatTutorialUIService>().ShowTopRightText(true, words.Get(), true);
}

void CombatTutorialHints::Hide() const
{
    Service<ICombatTutorialUIService>().ShowTopRightText(false, "", false);
}

float CombatTutorialHints::Duration() const
{
    return data->textDurations[std::min(shownCount, data->textDurations.size() - 1)];
}

} // namespace Tovak
