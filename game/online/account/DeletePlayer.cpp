#include "game/online/account/DeletePlayer.h"

#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/PlayerEvents.h"
#include "game/online/ISaveService.h"
#include "game/online/account/IAuthService.h"

namespace Tovak {

void DeletePlayer(const void* sender)
{
    const auto tell = [sender](bool) {
        Service<IEventAggregator>().Invoke(sender, OnDeleteAccountEventArgs());
    };
    Service<ISaveService>().DeleteSave([tell](bool) { Service<IAuthService>().DeleteAccount(tell); });
}

} // namespace Tovak
