#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Event.h"
#include "engine/scene/System.h"

#include <memory>
#include <unordered_map>
#include <vector>

struct btDbvt;
struct btDbvtNode;

namespace Engine {

class BodySimulation;

// All enabled colliders: finds them for casts, and tells them in each physics step whom they meet.
class PhysicsWorld : public System
{
public:
    PhysicsWorld();
    ~PhysicsWorld() override;
    void PhysicsStep(float seconds) override;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Refresh(Collider& collider); // its own shape, layer or flags changed

    void FollowMoves(); // of transforms since the last question; each question does it too
    RayHit Cast(const Shape& moving, Vec3 direction, float length, LayerMask mask);
    size_t CastAll(const Shape& moving, Vec3 direction, float length, std::span<RayHit> hits, LayerMask mask);
    size_t Overlap(const Shape& shape, std::span<Collider*> found, LayerMask mask);

    struct Entry
    {
        Collider* collider = nullptr;
        Shape shape;
        Bounds bounds;
        LayerMask layer = 0, meets = 0;
        btDbvtNode* node = nullptr;
        bool trigger = false;
        uint64_t version = 0; // another one after each change, unlike any other entry's
    };
    struct Solids
    {
        std::vector<Shape> shapes;
        std::vector<Collider*> colliders; // in the order of their first use
    };
    // What blocks `self` in a place.
    void FindBlocking(const Collider& self, const Bounds& place, Solids& found);
    // Floors and walls whose first use came after the given one.
    void FindScenery(const Bounds& place, uint64_t after, Solids& found);
    Event<const Collider&, const Bounds&> SceneryChanged; // one appeared, moved or went, and where
    uint64_t LastNumber() const { return lastNumber_; }

    size_t Count() const { return entries_.size() - free_.size(); }
    BodySimulation& Bodies(); // made at its first use

private:
    struct Pair
    {
        Collider *trigger, *other;
        static bool IsBefore(const Pair& a, const Pair& b);
    };
    struct Call
    {
        Pair pair;
        Hook hook;
    };
    struct Found
    {
        float distance;
        int slot;
        ShapeHit hit;
    };

    void FindPairs();
    void TellPairs();
    void Place(int slot);
    void ReportScenery(const Entry& entry);
    void SortFound(); // nearest first, then oldest
    void TakeFound(Solids& found);

    std::vector<Entry> entries_;
    std::vector<int> free_;
    std::unique_ptr<btDbvt> solids_, triggers_;
    std::unordered_multimap<const Transform*, int> slots_; // of an object's colliders
    std::vector<Transform*> moved_;
    std::vector<Pair> pairs_, before_; // in the order of their colliders' first use
    std::vector<Call> calls_;
    std::vector<Found> found_;
    std::unique_ptr<BodySimulation> bodies_;
    uint64_t lastNumber_ = 0, lastVersion_ = 0;
};

// Whether one object is the other or stands above it: parts of one thing never meet.
bool IsSameThing(const Component& a, const Component& b);

} // namespace Engine
