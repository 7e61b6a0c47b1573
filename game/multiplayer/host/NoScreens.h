#pragma once

#include "game/multiplayer/session/IMatchScreens.h"
#include "game/ui/framework/navigator/IUIScreenController.h"

namespace Tovak {

// A match server's answer to all that a match shows.
class NoScreens : public IMatchScreens
{
public:
    Engine::Ref<IUIScreenController> Current() const override { return {}; }
    void ReturnTo(IUIScreenController&) override {}
    void ShowSearching() override {}
    void ShowRoom() override {}
    void TellFailure(Failure) override {}
    void TellBan(const BanData&, const Engine::Ref<IUIScreenController>&) override {}
    void OnCancel(std::function<void()>) override {}

    void CoverThen(Done covered) override { covered(); }
    void SwitchToMainCamera() override {}
    void HideHub() override {}
    void PlayMusic(MapInfo&) override {}

    void ShowFight(Done started) override { started(); }
    bool IsFightShown() const override { return true; }
    void HideFight() override {}
    void EnableCountdown(bool) override {}
    void UpdateCountdown(int) override {}
    void EnableTimer(bool) override {}
    void UpdateTimer(float, bool) override {}
    void ShowPoints(bool) override {}
    void UpdatePoints(uint16_t, bool) override {}
    void ShowMessage(const std::string&) override {}

    void UncoverAtOnce() override {}
    void ShowResult(int, int, const Rewards&) override {}
};

} // namespace Tovak
