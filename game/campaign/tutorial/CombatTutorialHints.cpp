#include "game/campaign/tutorial/CombatTutorialHints.h"

#include "game/campaign/tutorial/CombatTutorialDatabase.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/screens/tutorial/ICombatTutorialUIService.h"

#include <algorithm>

namespace Tovak {

void CombatTutorialHints::Show(int text)
{
    ServiceProvider::GetService<ICombatTutorialUIService>().ShowTopRightText(
        true, data->localizedDialogues[static_cast<size_t>(text)].Get(), true);
}

void CombatTutorialHints::Hide() const
{
    ServiceProvider::GetService<ICombatTutorialUIService>().ShowTopRightText(false, "", false);
}

float CombatTutorialHints::Duration() const
{
    return data->textDurations[std::min(shownCount, data->textDurations.size() - 1)];
}

} // namespace Tovak
