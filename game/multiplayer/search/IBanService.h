#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/multiplayer/search/BanData.h"

#include <functional>
#include <optional>

namespace Tovak {

// Knows whether the player is banned from online matches.
class IBanService : public IService
{
public:
    virtual const std::optional<BanData>& CurrentBanData() const = 0; // as it was last read
    // Each with an error code, 0 for success, and the last record known.
    virtual Engine::Event<int, const std::optional<BanData>&>& OnBanDataUpdated() = 0;
    virtual void FetchBanData(std::function<void(int code, const std::optional<BanData>&)> OnResult = {}) = 0;
};

} // namespace Tovak
