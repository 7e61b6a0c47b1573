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
        f("word", word)("easing", easing);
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
        float wantedWidth = 1;
        if (Find<BossAttackable>()->IsDead() && camera)
            wantedWidth = ShowBoth(way, *camera, wantedLean);
        else {
            const float aside = longestLean.x * aspect;
            wantedLean.x = std::clamp(wantedLean.x, -aside, aside);
            wantedLean.z *= way.z < 0 ? 1.5f : 1; // the followed point lies low in the picture
            wantedLean.z = std::clamp(wantedLean.z, -longestLean.z, longestLean.y);
            const float farther = Length(Flat(way)) - nearDistance;
            wantedWidth = std::clamp(1 + farther * widening, 1.0f, widest);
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
    // Gives the distance, in parts of the usual one, and the lean to the north that bring the hero, the
    // fallen boss and the word above him between the picture's edges.
    float ShowBoth(Vec3 way, const Camera& camera, Vec3& wantedLean) const
    {
        constexpr float Highest = 0.75f,
                        Lowest = -0.5f; // in the picture, of half its height; near things hang lower
        const Vec3 up = view->GetTransform().Rotation() * Up;
        const float halfHeight = std::tan(glm::radians(camera.fieldOfView / 2)) * Length(usual);
        const float below = glm::dot(usual, up); // from the picture's middle to the followed point
        const float height = std::abs(way.z) * up.z + word;
        const float wanted = std::max({fallen, height / (halfHeight * (Highest - Lowest)),
                                       (std::abs(way.x) / 2 + room) / (halfHeight * camera.Aspect())});
        const float middle = halfHeight * (Highest + Lowest) / 2;
        wantedLean.z = std::min(way.z, 0.0f) + (height / 2 - (middle + below) * wanted) / up.z;
        return wanted;
    }

    float share = 0.5f;              // of the way to him
    Vec3 longestLean{2.4f, 2.5f, 4}; // metres: aside, for each height in the picture's width; north; south
    float nearDistance = 7;          // metres up to which the usual distance does
    float widening = 0.035f;         // for each metre more
    float widest = 1.35f;
    float fallen = 0.8f; // once he lies at the hero's feet
    float room = 4.5f;   // metres beside them: he lies there, and the camera comes later than the hero
    float word = 4;      // metres in the picture from his feet to the top of the word above him
    float easing = 0.5f; // seconds

    Ref<VirtualCamera> view;
    Vec3 usual{0}, lean{0};
    float width = 1;
};

const RegisterComponent<BossView> registration("BossView");

} // namespace

} // namespace Tovak
