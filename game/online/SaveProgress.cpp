#include "game/online/SaveProgress.h"

#include "game/campaign/ITutorialService.h"
#include "game/core/ServiceProvider.h"
#include "game/online/ISaveService.h"

namespace Tovak {

void SaveProgress()
{
    if (ServiceProvider::GetService<ITutorialService>().AllTutorialPassed())
        ServiceProvider::GetService<ISaveService>().Save();
}

} // namespace Tovak
