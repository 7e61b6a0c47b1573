#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/ICollectablesService.h"
#include "game/liveops/collectables/CollectableRecord.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/screens/collectables/CollectableUIElement.h"
#include "game/ui/screens/collectables/ICollectablesUIService.h"

namespace Tovak {

using namespace Engine;

namespace {

// Lists the trophies.
class CollectablesUIController : public ServiceScreen<ICollectablesUIService>
{
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void BeforeFeedbacks(bool isIn) override;

private:
    std::shared_ptr<Template> collectableUIElementPrefab;
    Ref<ScrollView> scrollRect;
    Ref<SceneObject> contentTransform;
    bool isInited = false;
};

const RegisterComponent<CollectablesUIController> registration("CollectablesUIController");

} // namespace

void CollectablesUIController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("collectableUIElementPrefab", collectableUIElementPrefab)("scrollRect", scrollRect);
    f("contentTransform", contentTransform);
}

void CollectablesUIController::OnStart()
{
    ServiceScreen::OnStart();
    Service<ICollectablesService>().WarmUp();
}

void CollectablesUIController::BeforeFeedbacks(bool isIn)
{
    if (!std::exchange(isInited, true))
        for (const auto& record : Service<ICollectablesService>().Records())
            collectableUIElementPrefab->Instantiate(contentTransform.Get())
                .Find<CollectableUIElement>()
                ->Init(record);
    if (isIn)
        scrollRect->SetNormalizedPosition({1, 1});
}

} // namespace Tovak
