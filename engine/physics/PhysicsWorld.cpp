#include "engine/physics/PhysicsWorld.h"

#include "engine/physics/BodySimulation.h"
#include "engine/physics/Listeners.h"
#include "engine/physics/TreeSearch.h"
#include "engine/scene/World.h"

#include <algorithm>

namespace Engine {

namespace {

void TellOne(Collider& listener, Collider& other, Hook hook)
{
    TellComponents(listener, hook, [&other, hook](Component& component) {
        if (hook == Hook::TriggerEnter)
            component.OnTriggerEnter(other);
        else if (hook == Hook::TriggerStay)
            component.OnTriggerStay(other);
        else
            component.OnTriggerExit(other);
    });
}

} // namespace

bool IsSameThing(const Component& a, const Component& b)
{
    const auto isAbove = [](const SceneObject* above, const SceneObject* object) {
        for (; object; object = object->Parent())
            if (object == above)
                return true;
        return false;
    };
    return isAbove(&a.Object(), &b.Object()) || isAbove(&b.Object(), &a.Object());
}

bool PhysicsWorld::Pair::IsBefore(const Pair& a, const Pair& b)
{
    return a.trigger != b.trigger ? a.trigger->number_ < b.trigger->number_
                                  : a.other->number_ < b.other->number_;
}

PhysicsWorld::PhysicsWorld() : solids_(std::make_unique<btDbvt>()), triggers_(std::make_unique<btDbvt>()) {}

PhysicsWorld::~PhysicsWorld() = default;

void PhysicsWorld::Add(Collider& collider)
{
    if (collider.slot_ >= 0)
        return;
    if (free_.empty()) {
        free_.push_back(static_cast<int>(entries_.size()));
        entries_.emplace_back();
    }
    collider.slot_ = free_.back();
    free_.pop_back();
    if (!collider.number_)
        collider.number_ = ++lastNumber_;
    Entry& entry = entries_[static_cast<size_t>(collider.slot_)];
    entry = {};
    entry.collider = &collider;
    entry.trigger = collider.trigger_;
    Place(collider.slot_);
    slots_.emplace(&collider.GetTransform(), collider.slot_);
    collider.GetTransform().ReportMovesTo(&moved_);
}

void PhysicsWorld::Remove(Collider& collider)
{
    if (collider.slot_ < 0)
        return;
    Entry& entry = entries_[static_cast<size_t>(collider.slot_)];
    (entry.trigger ? triggers_ : solids_)->remove(entry.node);
    const Entry gone = std::exchange(entry, {});
    const int slot = std::exchange(collider.slot_, -1);
    free_.push_back(slot);
    std::erase_if(pairs_, [&collider](const Pair& pair) {
        return pair.trigger == &collider || pair.other == &collider;
    });
    Transform* const transform = &collider.GetTransform();
    const auto [first, last] = slots_.equal_range(transform);
    slots_.erase(std::find_if(first, last, [slot](const auto& own) { return own.second == slot; }));
    if (!slots_.contains(transform)) {
        transform->ReportMovesTo(nullptr);
        std::erase(moved_, transform);
    }
    ReportScenery(gone);
}

void PhysicsWorld::Refresh(Collider& collider)
{
    const Entry& entry = entries_[static_cast<size_t>(collider.slot_)];
    if (entry.trigger != collider.trigger_) {
        Remove(collider);
        Add(collider);
        return;
    }
    ReportScenery(entry);
    Place(collider.slot_);
}

void PhysicsWorld::Place(int slot)
{
    constexpr float Room = 0.25f; // metres that it may move before the tree changes
    Entry& entry = entries_[static_cast<size_t>(slot)];
    entry.shape = entry.collider->GetShape();
    entry.bounds = entry.shape.GetBounds();
    entry.layer = MaskOf(entry.collider->layer_);
    entry.meets = MetBy(entry.collider->layer_);
    entry.version = ++lastVersion_;
    btDbvt& tree = entry.trigger ? *triggers_ : *solids_;
    btDbvtVolume volume = VolumeOf(entry.bounds);
    if (entry.node)
        tree.update(entry.node, volume, Room);
    else {
        entry.node = tree.insert(volume, nullptr);
        entry.node->dataAsInt = slot;
    }
    ReportScenery(entry);
}

void PhysicsWorld::ReportScenery(const Entry& entry)
{
    if (!entry.trigger && entry.layer == MaskOf(Layer::Default))
        SceneryChanged(*entry.collider, entry.bounds);
}

void PhysicsWorld::FollowMoves()
{
    if (moved_.empty())
        return;
    for (const Transform* transform : moved_) {
        const auto [first, last] = slots_.equal_range(transform);
        for (auto own = first; own != last; ++own) {
            ReportScenery(entries_[static_cast<size_t>(own->second)]);
            Place(own->second);
        }
    }
    moved_.clear();
}

RayHit PhysicsWorld::Cast(const Shape& moving, Vec3 direction, float length, LayerMask mask)
{
    FollowMoves();
    RayHit nearest;
    const Vec3 way = Normalized(direction);
    if (way == Vec3(0))
        return nearest;
    const Bounds bounds = moving.GetBounds();
    SweptBox(moving.center, way, 0.5f * (bounds.high - bounds.low), length)
        .Search(solids_->m_root, [&](int slot) {
            const Entry& entry = entries_[static_cast<size_t>(slot)];
            ShapeHit hit;
            if (!(entry.layer & mask) || !Engine::Cast(moving, way, length, entry.shape, hit))
                return;
            // Of two at the same distance the older one, whatever the tree looks like.
            if (nearest && hit.distance == nearest.distance &&
                nearest.collider->number_ < entry.collider->number_)
                return;
            nearest = {entry.collider, hit.point, hit.normal, hit.distance};
            length = hit.distance;
        });
    return nearest;
}

size_t PhysicsWorld::CastAll(const Shape& moving, Vec3 direction, float length, std::span<RayHit> hits,
                             LayerMask mask)
{
    FollowMoves();
    const Vec3 way = Normalized(direction);
    if (way == Vec3(0))
        return 0;
    found_.clear();
    const Bounds bounds = moving.GetBounds();
    SweptBox(moving.center, way, 0.5f * (bounds.high - bounds.low), length)
        .Search(solids_->m_root, [&](int slot) {
            const Entry& entry = entries_[static_cast<size_t>(slot)];
            ShapeHit hit;
            if (entry.layer & mask && Engine::Cast(moving, way, length, entry.shape, hit))
                found_.push_back({hit.distance, slot, hit});
        });
    SortFound();
    const size_t count = std::min(hits.size(), found_.size());
    for (size_t i = 0; i < count; ++i) {
        const ShapeHit& hit = found_[i].hit;
        hits[i] = {entries_[static_cast<size_t>(found_[i].slot)].collider, hit.point, hit.normal,
                   hit.distance};
    }
    return count;
}

size_t PhysicsWorld::Overlap(const Shape& shape, std::span<Collider*> found, LayerMask mask)
{
    FollowMoves();
    found_.clear();
    Search(solids_->m_root, TouchesVolume(shape.GetBounds()), [&](int slot) {
        const Entry& entry = entries_[static_cast<size_t>(slot)];
        if (entry.layer & mask && entry.shape.Overlaps(shape))
            found_.push_back({0, slot, {}});
    });
    SortFound();
    const size_t count = std::min(found.size(), found_.size());
    for (size_t i = 0; i < count; ++i)
        found[i] = entries_[static_cast<size_t>(found_[i].slot)].collider;
    return count;
}

void PhysicsWorld::SortFound()
{
    std::sort(found_.begin(), found_.end(), [this](const Found& a, const Found& b) {
        return a.distance != b.distance ? a.distance < b.distance
                                        : entries_[static_cast<size_t>(a.slot)].collider->number_ <
                                              entries_[static_cast<size_t>(b.slot)].collider->number_;
    });
}

void PhysicsWorld::FindBlocking(const Collider& self, const Bounds& place, Solids& found)
{
    FollowMoves();
    found_.clear();
    const LayerMask meets = MetBy(self.layer_);
    Search(solids_->m_root, TouchesVolume(place), [&](int slot) {
        const Entry& entry = entries_[static_cast<size_t>(slot)];
        if (entry.layer & meets && entry.bounds.Touches(place) && !IsSameThing(*entry.collider, self))
            found_.push_back({0, slot, {}});
    });
    TakeFound(found);
}

void PhysicsWorld::FindScenery(const Bounds& place, uint64_t after, Solids& found)
{
    FollowMoves();
    found_.clear();
    Search(solids_->m_root, TouchesVolume(place), [&](int slot) {
        const Entry& entry = entries_[static_cast<size_t>(slot)];
        if (entry.layer == MaskOf(Layer::Default) && entry.bounds.Touches(place) &&
            entry.collider->number_ > after)
            found_.push_back({0, slot, {}});
    });
    TakeFound(found);
}

void PhysicsWorld::TakeFound(Solids& found)
{
    SortFound();
    found.shapes.clear();
    found.colliders.clear();
    for (const Found& one : found_) {
        found.shapes.push_back(entries_[static_cast<size_t>(one.slot)].shape);
        found.colliders.push_back(entries_[static_cast<size_t>(one.slot)].collider);
    }
}

BodySimulation& PhysicsWorld::Bodies()
{
    if (!bodies_)
        bodies_ = std::make_unique<BodySimulation>();
    return *bodies_;
}

void PhysicsWorld::PhysicsStep(float seconds)
{
    FollowMoves();
    if (bodies_) {
        bodies_->Step(entries_, seconds);
        FollowMoves();
    }
    FindPairs();
    TellPairs();
}

void PhysicsWorld::FindPairs()
{
    before_.swap(pairs_);
    pairs_.clear();
    const auto look = [this](const Entry& trigger, const btDbvt& tree) {
        Search(tree.m_root, TouchesVolume(trigger.bounds), [&](int slot) {
            const Entry& other = entries_[static_cast<size_t>(slot)];
            if (!(trigger.meets & other.layer) || !trigger.bounds.Touches(other.bounds))
                return;
            // Two triggers meet once: the older one's search finds the other.
            if (other.trigger && other.collider->number_ <= trigger.collider->number_)
                return;
            if (trigger.shape.Overlaps(other.shape) && !IsSameThing(*trigger.collider, *other.collider))
                pairs_.push_back({trigger.collider, other.collider});
        });
    };
    Search(
        triggers_->m_root, [](const btDbvtVolume&) { return true; },
        [&](int slot) {
            const Entry& trigger = entries_[static_cast<size_t>(slot)];
            look(trigger, *solids_);
            look(trigger, *triggers_);
        });
    std::sort(pairs_.begin(), pairs_.end(), Pair::IsBefore);
}

void PhysicsWorld::TellPairs()
{
    calls_.clear();
    auto old = before_.begin();
    for (const Pair& pair : pairs_) {
        for (; old != before_.end() && Pair::IsBefore(*old, pair); ++old)
            calls_.push_back({*old, Hook::TriggerExit});
        const bool stays = old != before_.end() && !Pair::IsBefore(pair, *old);
        old += stays;
        calls_.push_back({pair, stays ? Hook::TriggerStay : Hook::TriggerEnter});
    }
    for (; old != before_.end(); ++old)
        calls_.push_back({*old, Hook::TriggerExit});
    const auto bothStand = [](const Pair& pair) {
        return pair.trigger->slot_ >= 0 && pair.other->slot_ >= 0;
    };
    const Time& time = World::Get().GetTime();
    size_t told = 0;
    for (; told < calls_.size() && time.Scale() > 0; ++told) {
        const auto [pair, hook] = calls_[told];
        if (bothStand(pair))
            TellOne(*pair.trigger, *pair.other, hook);
        if (bothStand(pair))
            TellOne(*pair.other, *pair.trigger, hook);
    }
    // A listener stopped the time: the rest will be news when it goes on.
    for (; told < calls_.size(); ++told) {
        const auto& [pair, hook] = calls_[told];
        if (!bothStand(pair))
            continue;
        const auto place = std::lower_bound(pairs_.begin(), pairs_.end(), pair, Pair::IsBefore);
        const bool isKnown = place != pairs_.end() && !Pair::IsBefore(pair, *place);
        if (hook == Hook::TriggerEnter && isKnown)
            pairs_.erase(place);
        else if (hook == Hook::TriggerExit && !isKnown)
            pairs_.insert(place, pair);
    }
}

} // namespace Engine
