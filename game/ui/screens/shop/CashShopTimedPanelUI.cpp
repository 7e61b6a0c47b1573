/*
 * Keeps the remaining time on panels whose offer runs out. Enabling the panel starts a routine
 * that rewrites the text every 30 seconds, and disabling stops it. Subclasses set expireTime and
 * then call ShowTime, so that a new offer need not wait for the next round.
 */
#include "game/ui/screens/shop/CashShopTimedPanelUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimeService.h"
#include "game/ui/framework/formatting/TimeParts.h"

namespace Tovak {

void CashShopTimedPanelUI::Describe(Engine::Fields& f)
{
    CashShopPanelUI::Describe(f);
    f("timerText", timerText)("localizedTimerText", localizedTimerText);
}

void CashShopTimedPanelUI::OnEnabled()
{
    CashShopPanelUI::OnEnabled();
    // Keeps a second routine from running beside an earlier one.
    timerRoutine.Stop();
    timerRoutine = StartRoutine(UpdateTimerRoutine());
}

void CashShopTimedPanelUI::OnDisabled()
{
    timerRoutine.Stop();
}

Engine::Routine CashShopTimedPanelUI::UpdateTimerRoutine()
{
    while (true) {
        ShowTime();
        co_await Engine::RealSeconds(30);
    }
}

void CashShopTimedPanelUI::ShowTime()
{
    // The routine runs on even while the panel has no offer.
    if (HasOffer())
        UpdateTimer(expireTime - Service<ITimeService>().GetCurrentTime());
}

// Offers last a day at most, so that whole days are not shown.
void CashShopTimedPanelUI::UpdateTimer(TimeSpan remainingTime)
{
    const TimeParts time(remainingTime);
    timerText->SetText(localizedTimerText, {time.hours, time.minutes});
}

} // namespace Tovak
