#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "game/core/flow/MasterGameManager.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr float Near = 1.9f, Far = 2.8f; // metres: where he stops, and when he gets up again

// Lets the dog keep his master company at home, until the campaign's companion takes his place.
class HubDog : public Component
{
public:
    void OnCreated() override
    {
        agent = Find<NavAgent>();
        animator = FindInChildren<Animator>();
    }

    void OnUpdate() override
    {
        const SceneObject* master = MasterGameManager::Instance()->Dazu();
        if (!master || !agent->IsOnMesh())
            return;
        const float distance = Distance(master->Position(), GetTransform().Position());
        if (distance > Far)
            follows = true;
        else if (distance < Near)
            follows = false;
        agent->SetStopped(!follows);
        if (follows)
            agent->SetDestination(master->Position());
        animator->SetFloat("Vertical_Axis", Length(agent->Velocity()));
    }

private:
    Ref<NavAgent> agent;
    Ref<Animator> animator;
    bool follows = false;
};

const RegisterComponent<HubDog> registration("HubDog");

} // namespace

} // namespace Tovak
