#include "engine/animation/AnimatorRun.h"

namespace Engine {

namespace {

void Blend(Clip::Pose& a, const Clip::Pose& b, float t)
{
    const float s = glm::dot(a.turn, b.turn) < 0 ? -t : t;
    a.turn = a.turn * (1 - t) + b.turn * s;
    a.move += (b.move - a.move) * t;
    a.size += (b.size - a.size) * t;
}

// Clips leave rotations a little short.
Quat Unit(Quat rotation)
{
    return rotation * (1 / std::sqrt(glm::dot(rotation, rotation)));
}

} // namespace

void Animator::Pose()
{
    posed_ = true;
    if (childCount_ != Object().ChildCount()) // a figure was put on or changed
        FindParts();
    if (parts_.empty())
        return;
    for (LayerRun& layer : layers_) {
        const float left = layer.blendLeft > 0 ? layer.blendLeft / layer.blend : 0;
        layer.look = {&layer.Now(), layer.time, left * left * (3 - 2 * left)};
        layer.shownWeights = layer.weights;
    }
    for (const Part& part : parts_) {
        if (SceneObject* object = part.object.Get())
            object->LeaveTo(this);
        else
            childCount_ = 0;
    }
    isLate_ = true;
    if (!IsActiveAndEnabled()) // moved by hand
        Settle();
}

void Animator::Settle()
{
    if (isLate_)
        MoveNow();
}

void Animator::MoveNow()
{
    isLate_ = false;
    for (const Part& part : parts_)
        if (SceneObject* object = part.object.Get())
            object->LeaveTo(nullptr);

    const std::vector<Clip::Pose>* pose = nullptr;
    for (LayerRun& layer : layers_) {
        if (layer.weight <= 0)
            continue;
        PoseLayer(layer);
        const float weight = layer.weight * layer.presence;
        if (!pose && weight >= 1) {
            pose = &layer.pose;
            continue;
        }
        if (weight <= 0)
            continue;
        if (pose != &pose_) {
            if (pose)
                pose_ = *pose;
            else
                pose_.assign(plan_->parts.size(), {});
            pose = &pose_;
        }
        for (const uint16_t part : layer.plan->covered)
            Blend(pose_[part], layer.pose[part], weight);
    }
    if (!pose)
        return;

    for (const Part& part : parts_) {
        SceneObject* object = part.object.Get();
        if (!object)
            continue;
        const AnimatorPlan::Part& plan = plan_->parts[part.index];
        const Clip::Pose& wanted = (*pose)[part.index];
        if (plan.turns)
            object->SetLocalRotation(part.rotation * Unit(wanted.turn));
        if (plan.moves)
            object->SetLocalPosition(part.place + wanted.move);
        if (plan.sizes)
            object->SetLocalScale(part.scale * wanted.size);
    }
}

void Animator::PoseLayer(LayerRun& layer)
{
    const auto& [state, time, oldShare] = layer.look;
    const auto& motions = state->motions;
    const size_t count = plan_->parts.size();
    layer.presence = motions.empty() ? 0 : 1;
    if (motions.empty() && oldShare <= 0)
        return;
    layer.pose.resize(count);
    const auto sample = [time = time, count](const AnimatorPlan::Motion& motion, Clip::Pose* pose) {
        if (motion.places.size() < count)
            std::fill_n(pose, count, Clip::Pose{});
        const double at = motion.clip->loop ? time - std::floor(time) : time;
        motion.clip->Sample(static_cast<float>(at), pose, motion.places.data());
    };

    float sum = 0;
    for (size_t i = 0; i < motions.size(); ++i) {
        const float weight = layer.shownWeights[i];
        if (weight <= 0.001f)
            continue;
        if (sum == 0)
            sample(motions[i], layer.pose.data());
        else {
            static thread_local std::vector<Clip::Pose> other;
            other.resize(count);
            sample(motions[i], other.data());
            for (size_t part = 0; part < count; ++part)
                Blend(layer.pose[part], other[part], weight / (sum + weight));
        }
        sum += weight;
    }

    if (oldShare <= 0 || layer.old.size() != count)
        return;
    if (layer.presence > 0 && layer.oldPresence > 0)
        for (const uint16_t part : layer.plan->covered)
            Blend(layer.pose[part], layer.old[part], oldShare);
    layer.presence = Lerp(layer.presence, layer.oldPresence, oldShare);
}

void Animator::FindParts()
{
    Settle();
    childCount_ = Object().ChildCount();
    if (!plan_)
        return;
    std::vector<Part> before = std::exchange(parts_, {});
    for (size_t i = 0; i < plan_->parts.size(); ++i) {
        SceneObject* object = Object().FindChild(plan_->parts[i].path);
        if (!object)
            continue;
        const auto known = std::find_if(before.begin(), before.end(),
                                        [object](const Part& part) { return part.object == object; });
        if (known == before.end())
            parts_.push_back({object, static_cast<uint16_t>(i), object->LocalPosition(),
                              object->LocalRotation(), object->LocalScale()});
        else {
            parts_.push_back(*known);
            parts_.back().index = static_cast<uint16_t>(i);
            before.erase(known);
        }
    }
    for (const Part& part : before) // no clip moves these any more
        if (SceneObject* object = part.object.Get())
            object->SetLocal(part.place, part.rotation, part.scale);
}

} // namespace Engine
