#include "engine/content/Fields.h"
#include "engine/math/Flat.h"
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
// hero share the picture. Once he falls, it comes closer, and keeps both in it however far the hero runs.
class BossView : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("share", share)("longestLean", longestLean)("nearDistance", nearDistance);
        f("widening", widening)("widest", widest)("fallen", fallen)("room", room);
        f("headroom", headroom)("easing", easing);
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
        const Camera* camera = Camera::Main();
        const float aspect = camera ? camera->Aspect() : 1;
        Vec3 wantedLean = way * share;
        float wantedWidth = 1 + std::max(Length(Flat(way)) - nearDistance, 0.0f) * widening;
        if (Find<BossAttackable>()->IsDead()) {
            wantedLean.z += headroom;
            wantedWidth = std::max(fallen, camera ? WidthForBoth(way, *camera) : 0);
        } else {
            const float aside = longestLean.x * aspect;
            wantedLean.x = std::clamp(wantedLean.x, -aside, aside);
            wantedLean.z *= way.z < 0 ? 1.5f : 1; // the followed point lies low in the picture
            wantedLean.z = std::clamp(wantedLean.z, -longestLean.z, longestLean.y);
            wantedWidth = std::min(wantedWidth, widest);
        }
        wantedLean.y = 0;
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
    // The distance, in parts of the usual one, from which the hero and the fallen boss are seen whole.
    float WidthForBoth(Vec3 way, const Camera& camera) const
    {
        const Vec3 up = view->GetTransform().Rotation() * Up;
        const float halfHeight = std::tan(glm::radians(camera.fieldOfView / 2)) * Length(usual);
        const float below =
            glm::dot(usual, up) + headroom * up.z; // from the picture's middle to the followed point
        return std::max((std::abs(way.x) / 2 + room) / (halfHeight * camera.Aspect()),
                        (std::abs(way.z) / 2 * up.z + room / 2) / (halfHeight - below));
    }

    float share = 0.5f;              // of the way to him
    Vec3 longestLean{2.4f, 2.5f, 4}; // metres: aside, for each height in the picture's width; north; south
    float nearDistance = 7;          // metres up to which the usual distance does
    float widening = 0.035f;         // for each metre more
    float widest = 1.35f;
    float fallen = 0.8f;   // once he lies at the hero's feet
    float room = 4.5f;     // metres around them: he lies there, and the camera comes later than the hero
    float headroom = 1.5f; // metres to the north, for the word above him
    float easing = 0.5f;   // seconds

    Ref<VirtualCamera> view;
    Vec3 usual{0}, lean{0};
    float width = 1;
};

const RegisterComponent<BossView> registration("BossView");

} // namespace

} // namespace Tovak
