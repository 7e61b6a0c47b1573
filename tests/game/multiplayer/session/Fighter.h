#pragma once

#include "engine/net/NetworkObject.h"
#include "engine/scene/World.h"
#include "game/combat/IAttackable.h"
#include "game/core/input/IInputService.h"
#include "game/multiplayer/session/MultiplayerManager.h"

namespace Tovak::Test {

// A player's thumbs: he goes for whoever is nearest, and strikes and shoots.
class Fighter : public Engine::Trackable, public IInputService
{
public:
    bool rests = false; // stays where he is

    float GetVerticalAxis() const override { return Walk().z; }
    float GetHorizontalAxis() const override { return Walk().x; }
    bool IsDash() const override { return false; }
    Engine::Vec3 DashVector() const override { return Engine::Vec3(0); }
    Engine::Vec3 InputVector() const override { return Walk(); }
    bool IsAttack() const override { return false; }

    Engine::Event<const AttackInputArgs&>& OnAttackInput() override { return attack; }
    Engine::Event<Engine::Vec3>& OnDashInput() override { return dash; }
    Engine::Event<const AttackInputArgs&>& OnHeavyAttack() override { return others; }
    Engine::Event<const AttackInputArgs&>& OnHoldDownAttackJoystick() override { return others; }
    Engine::Event<const AttackInputArgs&>& OnHoldDownHeavyAttackJoystick() override { return others; }
    void RegisterMovementJoystick(JoysticInput&) override {}
    void RegisterAttackJoystick(AttackJoystickInput&) override {}

    void Frame()
    {
        const Engine::Vec3 way = ToEnemy();
        const Engine::Vec3 aim = Engine::Normalized(way);
        if (++frames % 20 == 0 && way != Engine::Vec3(0) && Engine::Length(way) < 9)
            attack({.Horizontal = aim.x, .Vertical = aim.z});
    }

private:
    Engine::Vec3 Walk() const
    {
        const Engine::Vec3 way = ToEnemy();
        return !rests && Engine::Length(way) > 1 ? Engine::Normalized(way) : Engine::Vec3(0);
    }
    Engine::Vec3 ToEnemy() const // the nearest who lives; zero for none
    {
        const auto& avatars = MultiplayerManager::Instance()->PlayerObjects;
        const auto own = std::ranges::find_if(
            avatars, [](const auto& entry) { return entry.second && entry.second->HasInputAuthority(); });
        Engine::Vec3 nearest(0);
        if (own == avatars.end())
            return nearest;
        const uint8_t team = own->second->Find<IAttackable>()->Team();
        for (const auto& [player, avatar] : avatars) {
            const IAttackable* enemy = avatar ? avatar->Find<IAttackable>() : nullptr;
            if (!enemy || enemy->IsDead() || enemy->Team() == team)
                continue;
            Engine::Vec3 way = avatar->GetTransform().Position() - own->second->GetTransform().Position();
            way.y = 0;
            if (nearest == Engine::Vec3(0) || Engine::Length(way) < Engine::Length(nearest))
                nearest = way;
        }
        return nearest;
    }

    Engine::Event<const AttackInputArgs&> attack, others;
    Engine::Event<Engine::Vec3> dash;
    int frames = 0;
};

} // namespace Tovak::Test
