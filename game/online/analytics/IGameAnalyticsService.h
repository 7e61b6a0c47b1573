#pragma once

#include "game/online/IOnlineService.h"

#include <string>
#include <vector>

namespace Tovak {

// Facts about play that are reported when the player allows it.
class IGameAnalyticsService : public IOnlineService
{
public:
    virtual void OnStartPlaySP(const std::vector<std::string>& weaponsList) = 0; // names of weapon types
    virtual void OnLevelCompletedSP() = 0;
    virtual void OnStopPlaySP() = 0;
    virtual void OnStartMP(const std::string& gameModeName, const std::vector<std::string>& weaponsList) = 0;
    virtual void OnStopMP(const std::string& gameModeName) = 0;
    virtual void OnSkillUsed(const std::string& skillGUID) = 0; // the name of the skill's asset
};

} // namespace Tovak
