/*
 * Shows a ban notice with a countdown that ends when the player closes it or the time runs out.
 * Init stores the ban and both callbacks, and Show starts the routine that rewrites the text every
 * second. Both endings go through End, which runs the matching callback and then hides the panel,
 * unless that callback has called Init again.
 */
#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/popups/IBanPanelUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

class BanMessagePanel : public Component, public IBanPanelUIService
{
public:
    void Describe(Fields& f) override
    {
        f("parent", parent)("banTimerText", banTimerText)("closeButton", closeButton);
        f("timerLocalization", timerLocalization);
    }

    void OnCreated() override
    {
        closeButton->AddListenerBeforeFeedbacks(this, &BanMessagePanel::OnCloseButton);
        ServiceProvider::AddOrReplaceService<IBanPanelUIService>(this);
    }

    void Init(std::optional<BanData> ban, std::function<void()> onClose,
              std::function<void()> onBanTimerExpired) override
    {
        banData = std::move(ban);
        OnCloseAction = std::move(onClose);
        OnBanTimerExpired = std::move(onBanTimerExpired);
        Show(banData.has_value());
    }

private:
    void Show(bool shown)
    {
        ++showing;
        // The old countdown stops before a new one starts, so two routines never write to the same
        // label.
        updateTimerRoutine.Stop();
        parent->SetActive(shown);
        if (shown)
            updateTimerRoutine = StartRoutine(UpdateTimer());
    }

    Routine UpdateTimer()
    {
        while (ShowRemainingTime())
            co_await Seconds(1);
        // The handle is dropped first, because End may call Show, which would otherwise stop the
        // very routine that is running it.
        updateTimerRoutine = {};
        End(OnBanTimerExpired);
    }

    bool ShowRemainingTime()
    {
        // Part seconds are cut off: 125.7 seconds left become 125 and show as 2 and 5.
        const auto seconds = std::chrono::floor<std::chrono::seconds>(banData->GetRemainingTime()).count();
        if (banData->HasExpired())
            return false;
        banTimerText->SetText(timerLocalization,
                              {static_cast<int>(seconds / 60 % 60), static_cast<int>(seconds % 60)});
        return true;
    }

    void OnCloseButton() { End(OnCloseAction); }

    // The action is taken by value, since it may call Init, which replaces the stored callbacks
    // while this one is still running.
    void End(std::function<void()> action)
    {
        const int ended = showing;
        if (action)
            action();
        // Show raises the counter each time. If it was 3 before the action and is 4 now, the panel
        // belongs to a newer call and is left alone.
        if (ended == showing) // unless the action showed another ban
            Show(false);
    }

    Ref<SceneObject> parent;
    Ref<Label> banTimerText;
    Ref<ButtonWithFeedbacks> closeButton;
    LocalizedText timerLocalization; // minutes and seconds
    std::optional<BanData> banData;
    std::function<void()> OnCloseAction, OnBanTimerExpired;
    RoutineHandle updateTimerRoutine;
    int showing = 0;
};

const RegisterComponent<BanMessagePanel> registration("BanMessagePanel");

} // namespace

} // namespace Tovak
