#include "game/combat/aim/MouseAim.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Ui.h"
#include "engine/visual/Camera.h"
#include "game/combat/IAttackable.h"
#include "game/combat/attack/IMarksTarget.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/input/AttackJoystickInput.h"
#include "game/items/inventory/Inventory.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<MouseAim> registration("MouseAim");

constexpr float ChestHeight = 1; // metres; players point at bodies, not at feet
constexpr float HeroRadius = 0.6f;

const SceneObject* SteeredHero()
{
    const auto* target = World::Get().Find<CameraTarget>();
    return target ? target->FollowTarget() : nullptr;
}

// From the hero to the pointer, one long; zero when it is on him.
Vec3 WayToPointer(const SceneObject& hero)
{
    const Camera* camera = Camera::Main();
    if (!camera)
        return Vec3(0);
    const Vec3 chest = hero.Position() + Vec3(0, ChestHeight, 0);
    const Vec3 way = camera->ScreenToGround(World::Get().System<Input>().PointerPosition(), chest.y) - chest;
    return Length(way) < HeroRadius ? Vec3(0) : Normalized(way);
}

bool IsSomebodyThere(const SceneObject& hero, Vec3 way)
{
    constexpr float Arm = 3;          // metres that every weapon reaches
    constexpr float Tolerance = 0.3f; // beside a body
    const auto* inventory = hero.Find<Inventory>();
    const float reach = std::max(Arm, inventory ? inventory->GetCurrentWeaponRange() : 0);
    const auto* own = hero.Find<IAttackable>();
    const auto others = World::Get().FindAll<IAttackable>();
    return std::ranges::any_of(others, [&](const IAttackable* other) {
        if (other->IsDead() || (own && other->Team() == own->Team()))
            return false;
        const Vec3 there = other->transform().Position() - hero.Position();
        const float ahead = there.x * way.x + there.z * way.z, aside = there.x * way.z - there.z * way.x;
        return ahead > 0 && ahead < reach && std::abs(aside) < other->ColliderRadius() + Tolerance;
    });
}

} // namespace

void MouseAim::OnStart()
{
    Service<IEventAggregator>().Subscribe<OnSubMapExit>(this);
}

void MouseAim::OnUpdate()
{
    const auto& input = GetWorld().System<Input>();
    const bool pressed = FollowLeftButton();
    isAiming = isAiming || pressed || input.WasPressed(Key::RightMouse) || input.WasPressed(Key::F);
    if (!isAiming)
        return;
    isAiming = holdsLeft || input.IsDown(Key::RightMouse) || input.IsDown(Key::F);
    auto& stick = *Find<AttackJoystickInput>();
    (isAiming ? stick.OnHoldDownAttackButton : stick.OnAttack)(Aim());
}

void MouseAim::Forget()
{
    isAiming = holdsLeft = false;
    Find<AttackJoystickInput>()->OnHoldDownAttackButton({});
}

bool MouseAim::FollowLeftButton()
{
    bool pressed = false;
    for (const Touch& touch : GetWorld().System<Input>().Touches()) {
        if (touch.finger != 0 || touch.phase == TouchPhase::Move)
            continue;
        holdsLeft = touch.phase == TouchPhase::Down && !GetWorld().System<Ui>().HitTest(touch.position);
        pressed |= holdsLeft;
    }
    return pressed;
}

AttackInputArgs MouseAim::Aim() const
{
    const SceneObject* hero = SteeredHero();
    if (!hero)
        return {};
    const Vec3 way = WayToPointer(*hero);
    const auto* marks = hero->Find<IMarksTarget>();
    if (marks && marks->AutoaimTarget() && !IsSomebodyThere(*hero, way))
        return {};
    return {way.x, way.z};
}

AttackInputArgs MouseAim::Pointed() const
{
    const auto& input = GetWorld().System<Input>();
    const bool isTap = std::ranges::any_of(input.Touches(),
                                           [](const Touch& touch) { return touch.phase == TouchPhase::Up; });
    const SceneObject* hero = SteeredHero();
    if (!hero || isTap || !input.IsDesktop())
        return {};
    const Vec3 way = WayToPointer(*hero);
    return {way.x, way.z};
}

} // namespace Tovak
