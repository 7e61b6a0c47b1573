#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/Joystick.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

using namespace Engine;

namespace Tovak {

namespace {

// Shows how to run, right at the stick: a hand leads the knob until the player does it himself. Who
// has keys reads which ones do it, until he has run a little: the first things to fetch lie behind the words.
class StickLesson : public Component
{
public:
    void Describe(Fields& f) override { f("hand", hand)("forFingers", forFingers)("forKeys", forKeys); }

    void OnEnabled() override
    {
        const bool hasKeys = GetWorld().System<Input>().IsDesktop();
        forFingers->SetActive(!hasKeys);
        forKeys->SetActive(hasKeys && metresRun < Learned);
        hand->SetActive(!hasKeys);
        seconds = 0;
    }

    void OnDisabled() override
    {
        if (stick)
            stick->Lead({});
    }

    void OnUpdate() override
    {
        const Vec3 place = Service<IMasterManagerService>().Dazu()->Position();
        if (forKeys->IsActive() && lastPlace)
            metresRun += Distance(place, *lastPlace);
        lastPlace = place;
        if (metresRun >= Learned)
            forKeys->SetActive(false);
        if (!stick || !stick->IsActiveAndEnabled())
            stick = FindStick();
        if (!stick)
            return;
        Object().SetPosition(stick->Object().Position());
        if (stick->Axes() != Vec2(0))
            hand->SetActive(false);
        if (!hand->IsActive())
            return stick->Lead({});
        seconds += GetWorld().GetTime().UnscaledDelta();
        constexpr float Round = 2.6f; // seconds
        const float angle = 2 * std::numbers::pi_v<float> * seconds / Round;
        const Vec2 way = Vec2(std::cos(angle), std::sin(angle)) * std::min(1.0f, seconds);
        stick->Lead(way);
        hand->SetPosition(stick->KnobPlace());
    }

private:
    static constexpr float Learned = 2; // metres

    Joystick* FindStick() const
    {
        for (Joystick* found : GetWorld().FindAll<Joystick>())
            if (found->takesKeys) // the other one aims
                return found;
        return nullptr;
    }

    Ref<SceneObject> hand, forFingers, forKeys;
    Ref<Joystick> stick;
    float seconds = 0;
    float metresRun = 0;
    std::optional<Vec3> lastPlace;
};

const RegisterComponent<StickLesson> registration("StickLesson");

} // namespace

} // namespace Tovak
