/*
 * Shows the lesson's hints: the caller chooses the text, while the count kept by Next chooses how
 * long it stays.
 */
#include "game/campaign/tutorial/CombatTutorialHints.h"

#include "game/campaign/tutorial/CombatTutorialDatabase.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/WordsByKeys.h"
#include "game/ui/screens/tutorial/ICombatTutorialUIService.h"

#include <algorithm>

namespace Tovak {

void CombatTutorialHints::Show(int text)
{
    const Engine::LocalizedText words = WordsByKeys(data->localizedDialogues[static_cast<size_t>(text)]);
    Service<ICombatTutorialUIService>().ShowTopRightText(true, words.Get(), true);
}

void CombatTutorialHints::Hide() const
{
    Service<ICombatTutorialUIService>().ShowTopRightText(false, "", false);
}

float CombatTutorialHints::Duration() const
{
    // With six durations and a count of 8, min(8, 5) gives index 5, the last one.
    return data->textDurations[std::min(shownCount, data->textDurations.size() - 1)];
}

} // namespace Tovak
