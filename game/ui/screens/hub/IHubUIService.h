#pragma once

#include "game/core/IService.h"

#include <functional>
#include <string>

namespace Tovak {

class IUIScreenController;

// The hub's screen, from which every other one is reached.
class IHubUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void EnableMenuWithFeedbacks(bool enable, bool playFeedbacks) = 0;
    virtual void SetNameText(const std::string& text) = 0;
    // Adds listeners; the earlier ones stay.
    virtual void SetupModeSelectionButtons(std::function<void()> OnSinglePlayer,
                                           std::function<void()> OnMultiPlayer) = 0;
    virtual void UpdateExpBar(int currentExp, int nextLevelExp, int level) = 0;
};

} // namespace Tovak
