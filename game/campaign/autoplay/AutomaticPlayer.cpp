#include "game/campaign/autoplay/AutomaticPlayer.h"

#include "engine/content/Content.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "game/campaign/levels/RevivalData.h"
#include "game/campaign/maps/WalkableGround.h"
#include "game/campaign/spawning/SpawnableController.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/PlayerInputManager.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/PlayerInventory.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr float AttackEvery = 0.25f, RollEvery = 2.5f, RollTime = 0.7f; // seconds
constexpr float Near = 0.8f; // of the weapon's range: from there he strikes
constexpr float ChestHeight = 1;

template <class T> T& Service()
{
    return ServiceProvider::GetService<T>();
}

SceneObject& Dazu()
{
    return *Service<IMasterManagerService>().Dazu();
}

Vec3 Flat(Vec3 way)
{
    return {way.x, 0, way.z};
}

} // namespace

void AutomaticPlayer::OnEnabled()
{
    Service<IEventAggregator>().Subscribe<OnMapStarPlayEventArgs>(this);
    Service<IEventAggregator>().Subscribe<OnSubMapExit>(this);
    Service<IEventAggregator>().Subscribe<OnCombatTutorialEnableMovementEventArgs>(this);
    Service<IEventAggregator>().Subscribe<OnCombatTutorialAboutToFinishedEventArgs>(this);
    Service<IEventAggregator>().Subscribe<OnWaitingForRevivalEventArgs>(this);
}

void AutomaticPlayer::OnDisabled()
{
    LetGo();
    if (auto* events = ServiceProvider::FindService<IEventAggregator>()) {
        events->Unsubscribe<OnMapStarPlayEventArgs>(this);
        events->Unsubscribe<OnSubMapExit>(this);
        events->Unsubscribe<OnCombatTutorialEnableMovementEventArgs>(this);
        events->Unsubscribe<OnCombatTutorialAboutToFinishedEventArgs>(this);
        events->Unsubscribe<OnWaitingForRevivalEventArgs>(this);
    }
}

void AutomaticPlayer::Handler(const void*, const OnMapStarPlayEventArgs&)
{
    isPlaying = true;
    hitPoints = Dazu().Find<IAttackable>()->HitPoints();
}

void AutomaticPlayer::Handler(const void*, const OnSubMapExit&)
{
    isPlaying = false;
    LetGo();
}

void AutomaticPlayer::Handler(const void*, const OnCombatTutorialEnableMovementEventArgs&)
{
    isPlaying = true;
    hitPoints = Dazu().Find<IAttackable>()->HitPoints();
}

void AutomaticPlayer::Handler(const void*, const OnCombatTutorialAboutToFinishedEventArgs&)
{
    isPlaying = false;
    LetGo();
}

void AutomaticPlayer::OnUpdate()
{
    if (!isPlaying)
        return;
    const float seconds = GetWorld().GetTime().Delta();
    untilAttack -= seconds;
    untilRoll -= seconds;
    rolling -= seconds;
    Hold(Key::F, false);
    Hold(Key::Space, false);
    if (rolling > 0)
        return;
    const IAttackable* enemy = NearestEnemy();
    if (!enemy)
        return PickUp();
    const int before = std::exchange(hitPoints, Dazu().Find<IAttackable>()->HitPoints());
    if (hitPoints < before && untilRoll <= 0) {
        const Vec3 away = Flat(Dazu().Position() - enemy->GetWorldPosition());
        Walk(Vec3(away.z, 0, -away.x) + away); // past him rather than straight into a corner
        Hold(Key::Space, true);
        untilRoll = RollEvery;
        rolling = RollTime;
    } else
        Fight(*enemy);
}

IAttackable* AutomaticPlayer::NearestEnemy() const
{
    const Vec3 place = Dazu().Position();
    IAttackable* nearest = nullptr;
    float best = 0;
    for (IAttackable* target : Service<ITracker<IAttackable>>().GetAll()) {
        if (target->IsDead() || target->Team() != Attackable::EnemyTeam)
            continue;
        const float distance = Distance(target->GetWorldPosition(), place);
        if (!nearest || distance < best) {
            nearest = target;
            best = distance;
        }
    }
    return nearest;
}

bool AutomaticPlayer::Sees(const IAttackable& enemy) const
{
    const Vec3 eye = Dazu().Position() + Up * ChestHeight;
    const Vec3 chest = Flat(enemy.GetWorldPosition()) + Up * (Dazu().Position().y + ChestHeight);
    return !Physics::Linecast(eye, chest, MaskOf(Layer::Default));
}

void AutomaticPlayer::Fight(const IAttackable& enemy)
{
    TakeWeapon();
    const Vec3 target = enemy.GetWorldPosition();
    const float range = Dazu().Find<PlayerInventory>()->GetCurrentWeaponRange();
    const float distance = Length(Flat(target - Dazu().Position())) - enemy.ColliderRadius();
    if (distance < range * Near && Sees(enemy)) {
        Walk(Vec3(0));
        return Attack(target);
    }
    GoTo(target);
}

void AutomaticPlayer::PickUp()
{
    const Vec3 place = Dazu().Position();
    const SpawnableController* nearest = nullptr;
    for (const auto* pickUp : GetWorld().FindAll<SpawnableController>())
        if (!nearest || Distance(pickUp->GetTransform().Position(), place) <
                            Distance(nearest->GetTransform().Position(), place))
            nearest = pickUp;
    nearest ? GoTo(nearest->GetTransform().Position()) : Walk(Vec3(0));
}

void AutomaticPlayer::GoTo(Vec3 place)
{
    NavPath path;
    Navigation::CalculatePath(Dazu().Position(), place, WalkableGround::Mask(), path);
    const Vec3 corner = path.corners.size() > 1 ? path.corners[1] : place;
    Walk(Flat(corner - Dazu().Position()));
}

// The eight ways that keys can go.
void AutomaticPlayer::Walk(Vec3 direction)
{
    const Vec3 way = Normalized(direction);
    constexpr float Tilted = 0.38f; // the sine of half an eighth of a turn
    Hold(Key::D, way.x > Tilted);
    Hold(Key::A, way.x < -Tilted);
    Hold(Key::W, way.z > Tilted);
    Hold(Key::S, way.z < -Tilted);
}

// Points at the target, presses, and lets go in the next frame.
void AutomaticPlayer::Attack(Vec3 target)
{
    const Camera* camera = Camera::Main();
    if (untilAttack > 0 || !camera)
        return;
    untilAttack = AttackEvery;
    const Vec3 chest(target.x, Dazu().Position().y + ChestHeight, target.z);
    GetWorld().System<Input>().SetPointerPosition(Vec2(camera->WorldToScreen(chest)));
    Hold(Key::F, true);
}

// The first of his weapons that still shoots; his fists otherwise.
void AutomaticPlayer::TakeWeapon()
{
    auto& inventory = *Dazu().Find<PlayerInventory>();
    const auto& slots = inventory.EquipedWeaponSlots();
    int best = 0;
    for (int i = 1; i < static_cast<int>(slots.size()) && best == 0; ++i)
        if (const auto* record = slots[static_cast<size_t>(i)]->Record(); record && record->CanBeUsed())
            best = i;
    if (inventory.ActiveWeapon() != slots[static_cast<size_t>(best)]->Record())
        Dazu().Find<PlayerInputManager>()->OnWeaponButton(best);
}

void AutomaticPlayer::Handler(const void*, const OnWaitingForRevivalEventArgs&)
{
    LetGo();
    StartRoutine(AnswerOffer());
}

Routine AutomaticPlayer::AnswerOffer()
{
    co_await RealSeconds(1);
    const auto offer = Content::All<RevivalData>().at(0);
    if (takesOffers && offer->TryReviveWithGems())
        co_return;
    Dazu().Find<DazuAttackable>()->Kill();
}

void AutomaticPlayer::Hold(Key key, bool down)
{
    const auto found = std::find(held.begin(), held.end(), key);
    if (down == (found != held.end()))
        return;
    GetWorld().System<Input>().AddKey(key, down);
    if (down)
        held.push_back(key);
    else
        held.erase(found);
}

void AutomaticPlayer::LetGo()
{
    for (const Key key : std::vector(held))
        Hold(key, false);
}

} // namespace Tovak
