/*
 * Builds a walled park of 50 by 50 in a World and returns its walker, whose counts tell a caller
 * what happened. The walker steers itself by the game clock, while a chaser sets its destination
 * at intervals and swings once it is near, sees its prey and has waited long enough. The hit is
 * not decided in OnUpdate: an event in the swing's clip reaches Chaser::OnStrike through
 * strikeCall. Coins do not run out, since a picked one moves elsewhere.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/ClipCall.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/CharacterMover.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"

#include <array>
#include <cmath>

// A small park: a figure walks about by stick between trees and walls and picks up coins, and a
// pack chases it, looks for a clear line, strikes from near and runs off again. Tests play it, benchmarks
// time it.
namespace ChaseMap {

using namespace Engine;

class Walker : public Component
{
public:
    // Coin raises coins and Chaser::OnStrike raises strikes; only touches is counted by the walker
    // itself.
    int coins = 0, touches = 0, strikes = 0;

    void OnStart() override
    {
        mover_ = Find<CharacterMover>();
        mover_->Touched.Add(this, &Walker::OnTouched);
    }
    void OnUpdate() override
    {
        // The stick follows the game clock, so equal times give an equal stick. Its two waves take
        // 15.7 and 20.3 seconds, which keeps the pattern from repeating soon.
        const auto time = static_cast<float>(GetWorld().GetTime().Game());
        const Vec3 stick(std::sin(time * 0.4f), 0, std::cos(time * 0.31f));
        // The step along the ground scales with the frame's length, but the half unit down does
        // not; it presses the figure to the floor.
        mover_->Move(stick * 5.0f * GetWorld().GetTime().Delta() + Vec3(0, -0.5f, 0));
        GetTransform().LookAt(GetTransform().Position() + stick);
    }
    void OnTouched() { ++touches; }

private:
    Ref<CharacterMover> mover_;
};

class Coin : public Component
{
public:
    void OnTriggerEnter(Collider& other) override
    {
        if (auto* walker = other.Find<Walker>()) {
            ++walker->coins;
            // Only x and z of the random point count: a sample of (0.5, 0.2, -0.3) puts the coin
            // at (17, 0.5, -3).
            const Vec3 next = GetWorld().GetRandom().InSphere() * 10.0f;
            GetTransform().SetPosition({12 + next.x, 0.5f, next.z});
        }
    }
};

struct Striker
{
    virtual ~Striker() = default;
    virtual void OnStrike() = 0; // the moment in the swing at which it lands
};
// The name has to match the event in the swing clip of AddFigure.
inline const ClipCall<Striker> strikeCall("OnChaserStrike", &Striker::OnStrike);

class Chaser : public Component, public Striker
{
public:
    explicit Chaser(Walker& prey) : prey_(prey) {}
    void OnStart() override
    {
        agent_ = Find<NavAgent>();
        animator_ = Find<Animator>();
        // A random first wait spreads the pack's first calls of SetDestination over different
        // frames.
        untilLook_ = GetWorld().GetRandom().Float(0, 0.5f);
    }
    void OnUpdate() override
    {
        const float delta = GetWorld().GetTime().Delta();
        const Vec3 prey = prey_->GetTransform().Position(), here = GetTransform().Position();
        if ((untilLook_ -= delta) <= 0) {
            untilLook_ = 0.5f;
            agent_->SetDestination(prey);
        }
        untilStrike_ -= delta;
        animator_->SetFloat("Speed", Length(agent_->Velocity()));
        const Vec3 eyes = here + Vec3(0, 1, 0);
        if (Distance(here, prey) > 8)
            return;
        // The first thing that the line meets has to be the prey itself; anything else in between
        // ends the try.
        const RayHit seen = Physics::Linecast(eyes, prey + Vec3(0, 1, 0));
        if (!seen || seen.collider->Find<Walker>() != prey_.Get() || seen.distance > 1.5f || untilStrike_ > 0)
            return;
        animator_->SetTrigger("Strike");
        // Holds back both the next swing and the next look, until OnStrike, a quarter of a second
        // into the clip, sets both anew.
        untilStrike_ = untilLook_ = 2;
    }
    void OnStrike() override
    {
        std::array<Collider*, 30> found;
        const size_t count = Physics::OverlapSphere(GetTransform().Position() + Vec3(0, 1, 0), 1.5f, found,
                                                    MaskOf(Layer::Hero));
        for (size_t i = 0; i < count; ++i)
            prey_->strikes += found[i]->Find<Walker>() == prey_.Get();
        // It runs off and comes back, or the pack would soon hold its prey.
        untilStrike_ = untilLook_ = GetWorld().GetRandom().Float(2, 4);
        agent_->SetDestination(GetWorld().GetRandom().InSphere() * 20.0f);
    }

private:
    Ref<Walker> prey_;
    Ref<NavAgent> agent_;
    Ref<Animator> animator_;
    float untilLook_ = 0, untilStrike_ = 0;
};

// A body of ten parts that walks, runs and swings.
inline void AddFigure(SceneObject& object)
{
    // Parents stand before their children, as the loop below looks up the part above by its path.
    static const std::array<const char*, 10> parts = {
        "Hips",      "Hips/Torso", "Hips/Torso/Head",      "Hips/Torso/ArmL",      "Hips/Torso/ArmR",
        "Hips/LegL", "Hips/LegR",  "Hips/Torso/ArmL/Hand", "Hips/Torso/ArmR/Hand", "Hips/LegR/Shin"};
    static const auto controller = [] {
        // Ends on the angle it began with, so a loop has no jump: 30 degrees over 0.8 seconds goes
        // from 30 to -30 at 0.4 and back to 30.
        const auto swing = [](float degrees, float length, bool loop) {
            auto clip = std::make_shared<Clip>();
            clip->length = length;
            clip->loop = loop;
            for (const char* part : parts)
                clip->tracks.push_back(
                    {part,
                     {{}, {{0, degrees, 0, 0}, {length / 2, -degrees, 5, 0}, {length, degrees, 0, 0}}, {}}});
            return clip;
        };
        auto made = std::make_shared<AnimatorController>();
        made->floats = {{"Speed", 0}};
        made->triggers = {"Strike"};
        AnimatorController::State locomotion, strike;
        locomotion.by = {"Speed"};
        locomotion.motions = {{swing(2, 1, true), {0}}, {swing(30, 0.8f, true), {3.5f}}};
        strike.clip = swing(70, 0.5f, false);
        strike.clip->events = {{0.25f, "OnChaserStrike", {}}};
        // The first transition names no state to come from and needs the trigger; the second leads
        // back from Strike without one.
        made->layers = {{"Base",
                         1,
                         {},
                         {{"Locomotion", locomotion}, {"Strike", strike}},
                         {{{}, "Strike", {"Strike"}, {}, 0.1f}, {{"Strike"}, "Locomotion", {}, {}, 0.1f}}}};
        return made;
    }();
    for (const std::string_view part : parts) {
        // Hips/LegR/Shin is cut at 9 into Hips/LegR and Shin. Hips has no slash, and npos + 1
        // wraps to 0, so its whole name is taken.
        const size_t slash = part.rfind('/');
        SceneObject* above = slash == part.npos ? &object : object.FindChild(part.substr(0, slash));
        above->AddChild(std::string(part.substr(slash + 1)));
    }
    object.AddComponent<Animator>().SetController(controller);
}

inline void AddScenery(SceneObject& map, Vec3 center, Vec3 size, bool walkable = false)
{
    SceneObject& object = map.AddChild(walkable ? "Floor" : "Wall");
    object.SetPosition(center);
    auto& box = object.AddComponent<BoxCollider>();
    box.SetBox(Vec3(0), size);
    box.SetWalkable(walkable);
}

inline Walker& Build(World& world, int chasers)
{
    const World::Building building(world);
    SceneObject& map = world.AddObject("Park");
    AddScenery(map, {0, -0.5f, 0}, {50, 1, 50}, true);
    for (const float side : {-1.0f, 1.0f}) {
        AddScenery(map, {side * 25, 1, 0}, {1, 4, 50});
        AddScenery(map, {0, 1, side * 25}, {50, 4, 1});
        AddScenery(map, {side * 10, 1, 6}, {1, 2, 10});
        AddScenery(map, {4, 1, side * 14}, {12, 2, 1});
    }
    for (int i = 0; i < 40; ++i) {
        SceneObject& tree = map.AddChild("Tree");
        // A spiral from radius 3 to 22.5, inside the walls at 25.
        const auto angle = static_cast<float>(i) * 2.4f, radius = 3 + static_cast<float>(i) * 0.5f;
        tree.SetPosition({radius * std::cos(angle), 1.5f, radius * std::sin(angle)});
        tree.AddComponent<CylinderCollider>().SetCylinder(Vec3(0), 0.3f, 3);
    }
    for (int i = 0; i < 20; ++i) {
        SceneObject& coin = map.AddChild("Coin");
        // 7 and 11 share no factor with 20, so no two coins start with the same x or z: coin 3
        // lies at x 1, z 3.
        coin.SetPosition({static_cast<float>(i * 7 % 20), 0.5f, static_cast<float>(i * 11 % 20 - 10)});
        auto& volume = coin.AddComponent<SphereCollider>();
        volume.SetLayer(Layer::PickUp);
        volume.SetTrigger(true);
        coin.AddComponent<Coin>();
    }
    SceneObject& hero = world.AddObject("Hero");
    hero.AddComponent<CharacterMover>().SetLayer(Layer::Hero);
    hero.AddComponent<NavObstacle>();
    AddFigure(hero);
    auto& walker = hero.AddComponent<Walker>();
    for (int i = 0; i < chasers; ++i) {
        SceneObject& chaser = world.AddObject("Chaser");
        const auto angle = static_cast<float>(i) * 0.7f;
        chaser.SetPosition({20 * std::cos(angle), 0, 20 * std::sin(angle)});
        chaser.AddComponent<CapsuleCollider>().SetLayer(Layer::Enemy);
        chaser.AddComponent<NavAgent>();
        AddFigure(chaser);
        chaser.AddComponent<Chaser>(walker);
    }
    return walker;
}

} // namespace ChaseMap
