#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/physics/CharacterMover.h"
#include "engine/scene/World.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/input/IInputService.h"

using namespace Engine;

namespace Tovak {

namespace {

// Lets the hero stroll about at home. The campaign's controller takes its place once it is there.
class HubWalker : public Component, public ISubscriber<OnLoadAboutToFinishEventArgs>
{
public:
    void Describe(Fields& f) override
    {
        f("home", home)("speed", speed)("turnSpeed", turnSpeed)("steps", steps);
    }

    void OnCreated() override
    {
        mover = Find<CharacterMover>();
        animator = FindInChildren<Animator>();
        ServiceProvider::GetService<IEventAggregator>().Subscribe<OnLoadAboutToFinishEventArgs>(this);
    }

    void OnUpdate() override
    {
        const float seconds = GetWorld().GetTime().Delta();
        const Vec3 direction = ServiceProvider::GetService<IInputService>().InputVector();
        const float pace = std::min(Length(direction), 1.0f) * speed;
        constexpr Vec3 fall{0, -4, 0};
        mover->Move((direction * speed + fall) * seconds);
        if (pace > 0.1f)
            GetTransform().SetRotation(
                RotateTowards(GetTransform().Rotation(), LookRotation(direction), turnSpeed * seconds));
        shownPace = Lerp(shownPace, pace, 10 * seconds);
        animator->SetFloat("Vertical_Axis", shownPace);
        if (const bool isWalking = pace > 1; isWalking != steps->IsPlaying())
            isWalking ? steps->Play() : steps->Stop();
    }

    void Handler(const void*, const OnLoadAboutToFinishEventArgs&) override
    {
        mover->SetEnabled(false); // a step of this size is a jump
        GetTransform().SetPose(home, FromEuler({0, 180, 0}));
        mover->SetEnabled(true);
    }

private:
    Vec3 home{0};
    float speed = 4.5f;
    float turnSpeed = 720; // degrees per second
    float shownPace = 0;
    Ref<CharacterMover> mover;
    Ref<Animator> animator;
    Ref<AudioSource> steps;
};

const RegisterComponent<HubWalker> registration("HubWalker");

} // namespace

} // namespace Tovak
