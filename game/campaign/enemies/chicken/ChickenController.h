#pragma once

#include "game/campaign/enemies/chicken/ChickenSubStates.h"

namespace Tovak {

class Inventory;
class SkinData;

// An enemy that blows itself up. Shot down, it still does; hit in the air, too.
class ChickenController : public EnemyBaseController
{
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnRequested() override;
    void Describe(Engine::Fields& fields) override;

    void OnChargeFinish(); // its animation says so

protected:
    void OnHitHandler(const void* sender, const OnHitEventArgs& e) override;
    void InitStateMachine() override;
    void OnDiedAlone() override;
    bool IsDying() const override;

private:
    void Explode();
    Engine::Routine Dress();

    ChickenAttack attack;
    std::shared_ptr<SkinData> normalSkin, bossSkin;
    std::shared_ptr<AttackSubStateArgs> subStateArgs;
};

} // namespace Tovak
