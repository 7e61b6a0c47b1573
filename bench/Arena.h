#pragma once

#include "engine/net/Hitbox.h"
#include "engine/net/NetworkCharacter.h"
#include "engine/net/NetworkedArray.h"
#include "engine/net/Past.h"
#include "engine/physics/CharacterMover.h"
#include "tests/engine/Match.h"
#include "tests/engine/TempFolder.h"

#include <array>

// A walled yard in which players run about, shoot and are hit. Their figures have as much to tell each
// other as those of a whole match. Tests play it, benchmarks time it.
namespace Arena {

using namespace Engine;

struct Sticks
{
    Vec2 move{0}, aim{0};
    uint32_t fire = 0;
};

class Figure : public NetworkBehaviour, public CharacterProcessor
{
public:
    struct Hit
    {
        int32_t damage, shooter, weapon;
        Millimetres direction;
    };
    Networked<int32_t> health{this, "health"};
    NetworkedArray<Hit, 16> hits{this, "hits"};
    Networked<uint16_t> hitCount{this, "hitCount"};
    Networked<TickTimer> reload{this, "reload"}, swing{this, "swing"};
    NetworkedArray<uint32_t, 5> triggers{this, "triggers"};
    Networked<uint16_t> triggerCount{this, "triggerCount"};
    NetworkedArray<uint32_t, 320> belongings{this, "belongings"}; // which hardly change
    RolledBack<float> speed{this};
    bool isActive = true;

    void OnSpawned() override
    {
        Find<NetworkCharacter>()->AddProcessor(*this);
        if (!HasStateAuthority())
            return;
        health = 1000;
        for (uint32_t i = 0; i < belongings.Size(); ++i)
            belongings.Set(i, i * 77);
    }
    void OnTick() override;
    void Take(int32_t damage, PlayerRef shooter, int weapon, Vec3 direction)
    {
        health -= damage;
        hits.Set(hitCount++, {damage, static_cast<int32_t>(shooter.value), weapon, direction});
    }

    bool IsProcessing() const override { return isActive; }
    void SetKinematicDirection(CharacterMotion& motion) override
    {
        motion.kinematicDirection = motion.inputDirection;
    }
    void SetKinematicVelocity(CharacterMotion& motion) override
    {
        const Vec3 wanted = motion.kinematicDirection * (speed + 1);
        motion.kinematicVelocity = Normalized(wanted) * std::min(Length(wanted), 5.0f);
        speed = Length(motion.kinematicVelocity);
    }
};

class Weapon : public NetworkBehaviour
{
public:
    enum State : uint8_t
    {
        None,
        Flying,
        Over
    };
    struct Shot
    {
        State state = None;
        int32_t firedAt = 0;
        Vec3 from{0}, velocity{0};
    };
    struct Burst
    {
        int32_t tick = 0;
        uint32_t count = 0;
        std::array<Vec3, 10> directions{};
    };
    struct Effect
    {
        uint32_t kind = 0, place = 0;
        Vec3 direction{0};
    };
    static constexpr int Pellets = 5;
    static constexpr float Speed = 6, Range = 20; // slow, so that many are in the air

    NetworkedArray<Shot, 30> shots{this, "shots"};
    Networked<int32_t> shotCount{this, "shotCount"};
    Networked<Burst> burst{this, "burst"};
    NetworkedArray<Effect, 20> effects{this, "effects"};
    Networked<uint16_t> effectCount{this, "effectCount"};
    Networked<uint8_t> magazine{this, "magazine"}, reserve{this, "reserve"};

    int TickOrder() const override { return 200; }
    void OnTick() override
    {
        if (!GetNetworkObject().IsSimulated())
            return;
        for (size_t i = 0; i < shots.Size(); ++i)
            if (const Shot shot = shots[i]; shot.state == Flying && Tick() > shot.firedAt)
                Fly(i, shot);
    }
    void Fire(Vec3 from, Vec3 direction)
    {
        Burst all{Tick(), Pellets, {}};
        for (int i = 0; i < Pellets; ++i) {
            const float turn = static_cast<float>(i - Pellets / 2) * 5;
            all.directions[static_cast<size_t>(i)] = FromEuler({0, turn, 0}) * direction;
            shots.Set(static_cast<size_t>(shotCount++),
                      {Flying, Tick(), from, all.directions[static_cast<size_t>(i)] * Speed});
        }
        burst = all;
        effects.Set(effectCount++, {1, 0, direction});
        magazine = static_cast<uint8_t>(magazine - 1);
    }
    int CountFlying() const
    {
        const auto all = shots.All();
        return static_cast<int>(
            std::count_if(all.begin(), all.end(), [](const Shot& shot) { return shot.state == Flying; }));
    }

private:
    void Fly(size_t number, Shot shot)
    {
        const float flown = Speed * static_cast<float>(Tick() - shot.firedAt - 1) * SecondsPerTick;
        const Vec3 direction = shot.velocity / Speed;
        const PlayerRef owner = GetNetworkObject().InputAuthority();
        const PastHit hit = Past::Raycast(GetRunner(), owner, shot.from + direction * flown, direction,
                                          Speed * SecondsPerTick);
        if (!hit && flown < Range)
            return;
        shot.state = Over;
        shots.Set(number, shot);
        if (hit.root && HasStateAuthority())
            hit.root->Find<Figure>()->Take(10, owner, 0, direction);
    }
};

inline void Figure::OnTick()
{
    const auto input = GetInput<Sticks>();
    if (!input)
        return;
    auto& character = *Find<NetworkCharacter>();
    const Vec3 way(input->move.x, 0, input->move.y), aim(input->aim.x, 0, input->aim.y);
    character.SetInputDirection(way);
    if (const Vec3 look = input->fire ? aim : way; look != Vec3(0))
        character.SetLookRotation(LookRotation(look));
    if (!input->fire || reload.Get().IsRunning(Tick()))
        return;
    reload = TickTimer::In(0.7f, Tick());
    swing = TickTimer::In(0.2f, Tick());
    triggers.Set(triggerCount++, 0x5EED1234);
    Object().FindAll<Weapon>()[static_cast<size_t>(Tick() / 600 % 3)]->Fire(
        GetTransform().Position() + Vec3(0, 1.2f, 0), Normalized(aim));
}

inline const RegisterComponent<Figure> figure("ArenaFigure");
inline const RegisterComponent<Weapon> weapon("ArenaWeapon");

// The content that it needs, for as long as this stands.
class Scenery
{
public:
    Scenery()
    {
        folder_.Write("templates/ArenaFigure.json", R"({"components": [
            {"type": "CharacterMover", "layer": "Agent", "radius": 0.4, "height": 1.8, "center": [0, 0.9, 0]},
            {"type": "Hitbox", "radius": 0.4, "height": 1.8, "center": [0, 0.9, 0]},
            {"type": "NetworkObject"}, {"type": "NetworkTransform"}, {"type": "NetworkCharacter"},
            {"type": "ArenaFigure"}, {"type": "ArenaWeapon"}, {"type": "ArenaWeapon"}, {"type": "ArenaWeapon"}]})");
        Content::Load(folder_.Path());
    }
    ~Scenery() { Content::Unload(); }

    static void Build(World& world)
    {
        const World::Building building(world);
        const auto add = [&world](Vec3 center, Vec3 size, float tilt = 0) {
            SceneObject& object = world.AddObject("Block");
            object.SetPose(center, FromEuler({tilt, 0, 0}));
            object.AddComponent<BoxCollider>().SetBox(Vec3(0), size);
        };
        add({0, -0.5f, 0}, {40, 1, 40});
        for (const float side : {-20.0f, 20.0f}) {
            add({side, 2, 0}, {1, 4, 40});
            add({0, 2, side}, {40, 4, 1});
        }
        add({0, 0, 0}, {4, 1, 8}, 20); // a ramp
        Random chance(3);
        for (int i = 0; i < 40; ++i)
            add({chance.Float(-18, 18), 0.5f, chance.Float(-18, 18)},
                {chance.Float(0.5f, 2), 1.5f, chance.Float(0.5f, 2)});
    }

private:
    TempFolder folder_;
};

// What a player does: he runs about, and shoots at whoever he sees nearest.
class Bot : public Component
{
public:
    explicit Bot(Runner& runner) : runner_(runner) {}
    void OnCreated() override
    {
        runner_->InputWanted.Add(this, [this](NetworkInput& input) { input.Set(held_); });
    }
    void OnUpdate() override
    {
        if (!runner_)
            return;
        if (chance_.Unit() < 0.03f)
            held_.move = chance_.Unit() < 0.2f ? Vec2(0) : Vec2(chance_.Float(-1, 1), chance_.Float(-1, 1));
        held_.fire = chance_.Unit() < 0.6f;
        const auto figures = GetWorld().FindAll<Figure>();
        const auto own = std::find_if(figures.begin(), figures.end(),
                                      [](const Figure* figure) { return figure->HasInputAuthority(); });
        if (own == figures.end())
            return;
        Vec3 nearest(0, 0, 100);
        for (const Figure* other : figures)
            if (const Vec3 way = other->GetTransform().Position() - (*own)->GetTransform().Position();
                other != *own && Length(way) < Length(nearest))
                nearest = way;
        nearest = Normalized(Vec3(nearest.x, 0, nearest.z));
        held_.aim = {nearest.x, nearest.z};
    }
    void SetSeed(uint64_t seed) { chance_.Seed(seed); }
    void Rest()
    {
        held_ = {};
        SetEnabled(false);
    }

private:
    Ref<Runner> runner_;
    Random chance_{1};
    Sticks held_;
};

// For each peer of a Match, before it starts.
inline std::function<void(Match::Peer&)> Prepare()
{
    return [number = uint64_t{0}](Match::Peer& peer) mutable {
        Scenery::Build(peer.GetWorld());
        if (number++)
            peer.GetWorld().AddObject("Bot").AddComponent<Bot>(*peer.runner).SetSeed(number * 31);
    };
}

// On the server: a figure for each of its players.
inline void Fill(Match& match)
{
    const World::Inside inside(match.Server().GetWorld());
    Runner& runner = *match.Server().runner;
    for (const PlayerRef player : runner.Players())
        runner.Spawn(*Content::Get<Template>("ArenaFigure"),
                     Vec3(static_cast<float>(player.value) * 4 - 18, 2, -17), NoRotation, player);
}

} // namespace Arena
