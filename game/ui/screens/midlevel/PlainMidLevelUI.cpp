#include "game/core/ServiceProvider.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/midlevel/IMidLevelUIScreenService.h"

namespace Tovak {

namespace {

// Stands where the offers between two sub-maps will: leaves the view free.
class PlainMidLevelUI : public UIScreenController, public IMidLevelUIScreenService
{
public:
    void OnCreated() override { ServiceProvider::AddOrReplaceService<IMidLevelUIScreenService>(this); }
    bool UseCameraBlur() const override { return false; }
    IUIScreenController& GetController() override { return *this; }
    void Init() override {}
};

const Engine::RegisterComponent<PlainMidLevelUI> registration("PlainMidLevelUI");

} // namespace

} // namespace Tovak
