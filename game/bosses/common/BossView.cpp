#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/VirtualCamera.h"
#include "game/bosses/common/BossAttackable.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {

// As long as its boss stands, the follow camera leans towards him and steps back, so that he and the
// hero share the picture. Once he falls, it comes closer.
class BossView : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("share", share)("longestLean", longestLean)("nearDistance", nearDistance);
        f("widening", widening)("widest", widest)("fallen", fallen)("easing", easing);
        f.Check(easing > 0, "easing", "a time above 0");
    }

    void OnStart() override
    {
        auto* master = ServiceProvider::FindService<IMasterManagerService>();
        view = master ? master->GetVirtualCamera().Find<VirtualCamera>() : nullptr;
        if (view)
            usual = view->offset;
    }

    void OnLateUpdate() override
    {
        const SceneObject* hero = view ? Service<IMasterManagerService>().Dazu() : nullptr;
        if (!hero)
            return;
        const Vec3 way = GetTransform().Position() - hero->Position();
        const bool isDead = Find<BossAttackable>()->IsDead();
        const float distance = std::hypot(way.x, way.z);
        const float part = isDead ? std::min(1.0f, nearDistance / 2 / std::max(distance, 0.1f)) : share;
        const Camera* camera = Camera::Main();
        const float aside = longestLean.x * (camera ? camera->Aspect() : 1);
        const Vec3 wantedLean{std::clamp(way.x * part, -aside, aside), 0,
                              std::clamp(way.z * part, -longestLean.y, longestLean.y)};
        const float wantedWidth = std::clamp((isDead ? fallen : 1) + (distance - nearDistance) * widening,
                                             isDead ? fallen : 1, widest);
        const float step = 1 - std::exp(-GetWorld().GetTime().Delta() / easing);
        lean += (wantedLean - lean) * step;
        width += (wantedWidth - width) * step;
        view->offset = usual * width + lean;
    }

    void OnDestroyed() override
    {
        if (view)
            view->offset = usual;
    }

private:
    float share = 0.5f;           // of the way to him
    Vec2 longestLean{2.4f, 2.5f}; // metres: to a side, for each height in the picture's width; north or south
    float nearDistance = 7;       // metres up to which the usual distance does
    float widening = 0.035f;      // for each metre more
    float widest = 1.35f;
    float fallen = 0.8f;
    float easing = 0.5f; // seconds

    Ref<VirtualCamera> view;
    Vec3 usual{0}, lean{0};
    float width = 1;
};

const RegisterComponent<BossView> registration("BossView");

} // namespace

} // namespace Tovak
