#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/online/OnlineServiceType.h"

namespace Tovak {

class IOnlineService;

struct OnlineServiceRequestInitEventArgs
{
    IOnlineService& Service;
};

// A service that is brought up once the game runs.
class IOnlineService : public IService
{
public:
    virtual OnlineServiceType ServiceType() const = 0;
    virtual bool IsInitialized() const = 0;
    virtual int InitializedStatusCode() const = 0; // 2 once initialised
    virtual void Init() = 0;
    virtual Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() = 0;
    virtual Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() = 0;
    virtual void OnInternetReconnect() {}
    virtual void _OnApplicationPause(bool /*isPause*/) {}
};

} // namespace Tovak
