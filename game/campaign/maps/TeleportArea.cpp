/*
 * Moves a living unit that touches the area back to the middle of the map. The trigger is off at
 * first, goes on when play starts and off again when a sub-map is left, so that it catches nobody
 * between the two. It hears of these events only while the component is enabled.
 */
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/physics/CharacterMover.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/IAttackable.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/MapEvents.h"

using namespace Engine;

namespace Tovak {

namespace {

// Brings back whoever slipped out of the map while it is played.
class TeleportArea : public Component,
                     public ISubscriber<OnMapStarPlayEventArgs>,
                     public ISubscriber<OnSubMapExit>
{
public:
    void Describe(Fields& f) override { f("mapMiddle", mapMiddle)("splash", splash); }

    void OnCreated() override
    {
        area = Find<Collider>();
        area->SetEnabled(false);
    }

    void OnEnabled() override
    {
        auto& events = Service<IEventAggregator>();
        events.Subscribe<OnMapStarPlayEventArgs>(this);
        events.Subscribe<OnSubMapExit>(this);
    }

    void OnDisabled() override
    {
        auto& events = Service<IEventAggregator>();
        events.Unsubscribe<OnMapStarPlayEventArgs>(this);
        events.Unsubscribe<OnSubMapExit>(this);
    }

    void OnTriggerEnter(Collider& other) override
    {
        constexpr float DropHeight = 5;
        // Whatever can't be attacked, and the dead, stay where they are.
        const auto* unit = other.Find<IAttackable>();
        if (!unit || unit->IsDead())
            return;
        auto* mover = other.Find<CharacterMover>(); // it would take the jump for a step
        if (mover)
            mover->SetEnabled(false);
        // Has to come before the jump, which changes the position that is read here.
        if (splash)
            splash->Play(unit->transform().Position());
        const Vec3 middle = mapMiddle->Position();
        // The height is absolute: only x and z come from mapMiddle, and the unit appears at 5
        // however high that object stands.
        unit->transform().SetPosition({middle.x, DropHeight, middle.z});
        if (mover)
            mover->SetEnabled(true);
    }

    void Handler(const void*, const OnMapStarPlayEventArgs&) override { area->SetEnabled(true); }
    void Handler(const void*, const OnSubMapExit&) override { area->SetEnabled(false); }

private:
    Ref<SceneObject> mapMiddle;
    Ref<FeedbackSequence> splash; // or none: where he slipped out
    Ref<Collider> area;
};

const RegisterComponent<TeleportArea> registration("TeleportArea");

} // namespace

} // namespace Tovak
