#include "engine/content/Fields.h"
#include "game/combat/Effect.h"
#include "game/combat/IEffectsManager.h"
#include "game/multiplayer/avatar/body/NetworkPlayerController.h"
#include "game/multiplayer/avatar/pickups/NetworkBasePickableController.h"

namespace Tovak {

namespace {

// An effect that lasts for a while: speed, a shield.
class NetworkEffectPickableController : public NetworkBasePickableController
{
public:
    void Describe(Engine::Fields& f) override
    {
        NetworkBasePickableController::Describe(f);
        f("effect", effect);
        f.Check(effect != nullptr, "effect", "the name of an effect");
    }

    void PickUp(NetworkPlayerController& avatar) override
    {
        NetworkBasePickableController::PickUp(avatar);
        avatar.Find<IEffectsManager>()->AddEffect(effect, 0, 0);
    }

private:
    std::shared_ptr<Effect> effect;
};

const Engine::RegisterComponent<NetworkEffectPickableController>
    registration("NetworkEffectPickableController");

} // namespace

} // namespace Tovak
