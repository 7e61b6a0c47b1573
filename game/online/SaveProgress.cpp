#include "game/online/SaveProgress.h"

#include "game/campaign/ITutorialService.h"
#include "game/core/ServiceProvider.h"
#include "game/online/ISaveService.h"

namespace Tovak {

void SaveProgress()
{
    if (Service<ITutorialService>().AllTutorialPassed())
        Service<ISaveService>().Save();
}

} // namespace Tovak
