#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/VirtualCamera.h"
#include "game/combat/IAttackable.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {

// The hero stands low in the picture, and tablets are narrow: whoever attacks from the south or from afar
// would do it unseen. The follow camera leans to the enemies that a step or two bring into the picture.
class EnemiesView : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("margin", margin)("longestLean", longestLean)("easing", easing);
        f.Check(easing > 0, "easing", "a time above 0");
    }

    void OnCreated() override { view = Find<VirtualCamera>(); }

    void OnLateUpdate() override
    {
        const Camera* camera = Camera::Main();
        const auto* enemies = ServiceProvider::FindService<ITracker<IAttackable>>();
        if (!camera || !enemies || !view->follow)
            return;
        float west = 0, east = 0, south = 0;
        for (const IAttackable* enemy : enemies->GetAll()) {
            const Vec2 missing = enemy->IsDead() ? Vec2(0) : Missing(enemy->GetWorldPosition(), *camera);
            if (std::abs(missing.x) > longestLean.x || missing.y > longestLean.y)
                continue; // he stays unseen anyway
            west = std::min(west, missing.x);
            east = std::max(east, missing.x);
            south = std::max(south, missing.y);
        }
        const float step = 1 - std::exp(-GetWorld().GetTime().Delta() / easing);
        view->lean += (Vec3(west + east, 0, -south) - view->lean) * step;
    }

private:
    // How far the camera, without its lean, would have to go to the side (east is more) and to the south.
    Vec2 Missing(Vec3 place, const Camera& camera) const
    {
        const Quat rotation = view->GetTransform().Rotation();
        const Vec3 seen = glm::inverse(rotation) * (place - view->follow->Position() - view->offset);
        const float halfHeight = std::tan(glm::radians(camera.fieldOfView / 2));
        const Vec3 up = rotation * Up, ahead = rotation * Forward;
        // A metre to the south lifts him in the picture and moves him away from the lens.
        const float below = margin - (seen.y + halfHeight * seen.z) / (up.z + halfHeight * ahead.z);
        const float depth = std::max(seen.z + std::max(below, 0.0f) * ahead.z, 0.0f);
        const float aside = std::max(std::abs(seen.x) + margin - halfHeight * camera.Aspect() * depth, 0.0f);
        return {std::copysign(aside, seen.x), std::max(below, 0.0f)};
    }

    float margin = 0.9f;          // metres within the picture's edge
    Vec2 longestLean{3.5f, 4.5f}; // metres: to a side, to the south
    float easing = 0.6f;          // seconds

    Ref<VirtualCamera> view;
};

const RegisterComponent<EnemiesView> registration("EnemiesView");

} // namespace

} // namespace Tovak
