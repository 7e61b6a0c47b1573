/*
 * Turns a pick-up into one magazine for one kind of weapon. Walking over it, its timer and its
 * removal are the base class's work; only the reward is added here, handed to the inventory of the
 * target that the assigner finds at that moment.
 */
#include "engine/content/Fields.h"
#include "game/campaign/spawning/IBulletsPickUp.h"
#include "game/campaign/spawning/SpawnableController.h"
#include "game/campaign/spawning/SpawnableTargetAssigner.h"
#include "game/items/inventory/Inventory.h"

using namespace Engine;

namespace Tovak {

namespace {

// A full magazine for one kind of weapon.
class BulletsSpawnableController : public SpawnableController, public IBulletsPickUp
{
public:
    void Describe(Fields& f) override
    {
        SpawnableController::Describe(f);
        f("dazuTarget", dazuTarget)("weaponSubType", weaponSubType);
        f.Check(dazuTarget != nullptr, "dazuTarget", "the name of a DazuTargetAssigner");
    }
    Tovak::WeaponSubType WeaponSubType() const override { return weaponSubType; }

protected:
    void OnPickUp() override
    {
        SpawnableController::OnPickUp();
        const SpawnableTargetAssignerBase::Targets targets = dazuTarget->GetTargets();
        // The assigner's list is empty while there is no hero, so front() is read only after that
        // test. A target without an inventory gets nothing.
        if (auto* inventory = targets.empty() ? nullptr : targets.front()->Find<Inventory>())
            inventory->OnBulletsPicked(weaponSubType, 1);
    }

private:
    std::shared_ptr<DazuTargetAssigner> dazuTarget;
    Tovak::WeaponSubType weaponSubType = Tovak::WeaponSubType::PISTOL;
};

const RegisterComponent<BulletsSpawnableController> registration("BulletsSpawnableController");

} // namespace

} // namespace Tovak
