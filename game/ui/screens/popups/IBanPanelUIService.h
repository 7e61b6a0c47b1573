#pragma once

#include "game/core/IService.h"
#include "game/multiplayer/search/BanData.h"

#include <functional>
#include <optional>

namespace Tovak {

// The notice that says how long the player may not play online.
class IBanPanelUIService : public IService
{
public:
    // Without a ban the notice hides.
    virtual void Init(std::optional<BanData> banData, std::function<void()> OnClose,
                      std::function<void()> OnBanTimerExpired) = 0;
};

} // namespace Tovak
