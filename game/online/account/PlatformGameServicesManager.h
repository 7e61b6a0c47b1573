#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/online/account/IMobileServicesProvider.h"

namespace Tovak {

class CoroutinesHandler;

// Signs the player in to the platform's game services and fetches the codes that the backend accepts.
class PlatformGameServicesManager : public IMobileServicesProvider
{
public:
    explicit PlatformGameServicesManager(bool debug);
    ~PlatformGameServicesManager() override;

    void Authenticate(Answer OnResult) override;
    void SignOut() override {}
    std::string GetUserName() const override;
    void RequestServerSideAccess(bool refreshToken, Answer OnResult) override;
    void TryReview() override;

private:
    void OnAuthenticated(bool isSuccess, const std::string& status, Answer OnResult);
    static Engine::Routine RequestAccessLater(PlatformGameServicesManager* manager, Answer OnResult);
    static Engine::Routine Review();

    Engine::Ref<CoroutinesHandler> routines_; // ends with this
};

} // namespace Tovak
