#include "engine/physics/BodyContacts.h"

#include "engine/physics/BulletMath.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Listeners.h"

#include <BulletCollision/CollisionShapes/btCompoundShape.h>
#include <btBulletCollisionCommon.h>

#include <algorithm>

namespace Engine {

void BodyContacts::Find(btDispatcher& dispatcher, const std::vector<PhysicsWorld::Entry>& colliders)
{
    // Every form knows its collider's slot; a body's forms are parts of one.
    const auto slotOf = [](const btCollisionObject* object, int part) {
        const btCollisionShape* form = object->getCollisionShape();
        if (form->isCompound())
            form = static_cast<const btCompoundShape*>(form)->getChildShape(std::max(part, 0));
        return form->getUserIndex();
    };
    touches_.clear();
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
        for (int j = 0; j < manifold.getNumContacts(); ++j) {
            const btManifoldPoint& point = manifold.getContactPoint(j);
            if (point.getDistance() > 0.01f)
                continue;
            Touch touch{
                {slotOf(manifold.getBody0(), point.m_index0), slotOf(manifold.getBody1(), point.m_index1)},
                {},
                FromBullet(point.getPositionWorldOnB()),
                FromBullet(point.m_normalWorldOnB)};
            if (touch.slots[0] > touch.slots[1]) {
                std::swap(touch.slots[0], touch.slots[1]);
                touch.normal = -touch.normal;
            }
            for (int side = 0; side < 2; ++side)
                touch.colliders[side] = colliders[static_cast<size_t>(touch.slots[side])].collider;
            touches_.push_back(touch);
        }
    }
}

void BodyContacts::Tell(btDispatcher& dispatcher, const std::vector<PhysicsWorld::Entry>& colliders)
{
    const auto isBefore = [](const Touch& a, const Touch& b) {
        return std::pair(a.slots[0], a.slots[1]) < std::pair(b.slots[0], b.slots[1]);
    };
    before_.swap(touches_);
    Find(dispatcher, colliders);
    std::stable_sort(touches_.begin(), touches_.end(), isBefore);
    touches_.erase(std::unique(touches_.begin(), touches_.end(),
                               [&](const Touch& a, const Touch& b) { return !isBefore(a, b); }),
                   touches_.end());

    struct Call
    {
        Touch touch;
        Hook hook;
    };
    std::vector<Call> calls;
    for (const Touch& touch : touches_) {
        const auto old = std::lower_bound(before_.begin(), before_.end(), touch, isBefore);
        const bool stays = old != before_.end() && !isBefore(touch, *old);
        calls.push_back({touch, stays ? Hook::ContactStay : Hook::ContactEnter});
    }
    for (const Touch& old : before_)
        if (!std::binary_search(touches_.begin(), touches_.end(), old, isBefore))
            calls.push_back({old, Hook::ContactExit});

    for (const auto& [touch, hook] : calls) {
        Collider* sides[2];
        for (int side = 0; side < 2; ++side) // it may have left since
            sides[side] = colliders[static_cast<size_t>(touch.slots[side])].collider;
        for (int side = 0; side < 2; ++side) {
            const auto bothStand = [&, &touch = touch] {
                return sides[0] && sides[1] && sides[0] == touch.colliders[0] &&
                       sides[1] == touch.colliders[1] && sides[0]->IsActiveAndEnabled() &&
                       sides[1]->IsActiveAndEnabled();
            };
            if (!bothStand())
                break;
            const Contact contact{*sides[1 - side], touch.point, side == 0 ? touch.normal : -touch.normal};
            TellComponents(*sides[side], hook, [&contact, hook = hook](Component& component) {
                if (hook == Hook::ContactEnter)
                    component.OnContactEnter(contact);
                else if (hook == Hook::ContactStay)
                    component.OnContactStay(contact);
                else
                    component.OnContactExit(contact);
            });
        }
    }
}

} // namespace Engine
