#include "game/combat/WeaponController.h"

namespace Tovak {

namespace {

// Blades and fists: their wielder finds out himself whom they hit.
class WeaponControllerMelee : public WeaponController
{
public:
    void Init(int, Engine::SceneObject&, Engine::SceneObject*, std::shared_ptr<Weapon>,
              std::function<float()>) override
    {
    }
    void OnAttackHit(OnHit, bool, Engine::SceneObject*) override {}
    void OnAttackFinished() override {}
    void SetWeapon(std::shared_ptr<Weapon>) override {}
};

const Engine::RegisterComponent<WeaponControllerMelee> registration("WeaponControllerMelee");

} // namespace

} // namespace Tovak
