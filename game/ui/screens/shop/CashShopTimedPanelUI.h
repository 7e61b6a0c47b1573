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
    void UpdateTimer(TimeSpan remainingTime);
    DateTime expireTime;

private:
    Engine::Routine UpdateTimerRoutine();

    Engine::Ref<Engine::Label> timerText;
    Engine::LocalizedText localizedTimerText; // with hours and minutes
    Engine::RoutineHandle timerRoutine;
};

} // namespace Tovak
