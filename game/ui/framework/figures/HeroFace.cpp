#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/HeroData.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Hero.h"

namespace Tovak {

namespace {

// An image of whom the player has chosen as his hero, since it was last shown.
class HeroFace : public Engine::Component
{
public:
    void OnEnabled() override;
};

const Engine::RegisterComponent<HeroFace> registration("HeroFace");

} // namespace

void HeroFace::OnEnabled()
{
    const Engine::SceneObject* dazu = Service<IMasterManagerService>().Dazu();
    const auto* inventory = dazu ? dazu->Find<Inventory>() : nullptr;
    if (inventory && inventory->HeroEquippedSlot()->hero)
        Find<Engine::Image>()->SetSprite(inventory->HeroEquippedSlot()->hero->HeroData->MapSprite);
}

} // namespace Tovak
