#pragma once

#include "engine/scene/Routine.h"
#include "game/core/time/DateTime.h"
#include "game/ui/screens/shop/CashShopPanelUI.h"

namespace Tovak {

// A panel that tells how long its offer still stands.
class CashShopTimedPanelUI : public CashShopPanelUI
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void ShowTime(); // for an offer that has just come
    DateTime expireTime;

private:
    void UpdateTimer(TimeSpan remainingTime);
    Engine::Routine UpdateTimerRoutine();

    Engine::Ref<Engine::Label> timerText;
    Engine::LocalizedText localizedTimerText; // with hours and minutes
    Engine::RoutineHandle timerRoutine;
};

} // namespace Tovak
