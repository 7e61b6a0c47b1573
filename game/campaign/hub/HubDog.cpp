#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "game/flow/MasterGameManager.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr Vec3 Side{1.25f, 0, -0.35f};   // his place beside his master, where both can be seen
constexpr float Near = 0.5f, Far = 2.2f; // metres from it: where he sits down, and when he gets up
constexpr float Patience = 1.2f;         // seconds on the way without a step ahead: this place will do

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
        const float seconds = GetWorld().GetTime().Delta();
        const Vec3 place = master->Position() + Side;
        const float distance = Distance(place, GetTransform().Position());
        const float pace = Length(agent->Velocity());
        stuck = pace > 0.2f ? 0 : stuck + seconds;
        if (distance > Far && !walks) {
            walks = true;
            stuck = 0;
        } else if (distance < Near || stuck > Patience)
            walks = false;

        animator->SetBool("Sit", !walks);
        const bool isUp = animator->IsInState("Locomotion");
        agent->SetStopped(!walks || !isUp);
        if (walks)
            agent->SetDestination(place);
        else if (isUp || pace < 0.1f)
            LookAtThePlayer(seconds);
        animator->SetFloat("Vertical_Axis", pace);
    }

private:
    void LookAtThePlayer(float seconds)
    {
        GetTransform().SetRotation(
            RotateTowards(GetTransform().Rotation(), FromEuler({0, 196, 0}), 240 * seconds));
    }

    Ref<NavAgent> agent;
    Ref<Animator> animator;
    bool walks = true;
    float stuck = 0; // seconds
};

const RegisterComponent<HubDog> registration("HubDog");

} // namespace

} // namespace Tovak
