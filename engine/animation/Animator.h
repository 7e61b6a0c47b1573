#pragma once

#include "engine/animation/AnimatorController.h"
#include "engine/animation/NameHash.h"
#include "engine/scene/Component.h"

namespace Engine {

class AnimatorPlan;

// Plays an AnimatorController on the parts below its object: the state machine, its callbacks and
// clip events (they time the game's logic, with or without a screen), and the pose.
//
// When its object is switched off it forgets its state and parameters; switched off alone, it
// stands still and keeps them. All operations are harmless at any time, also in its own callbacks.
class Animator : public Component, private LateMover
{
public:
    Animator();
    ~Animator() override;

    float speed = 1;

    // A trigger stays set until a transition uses it up or it is reset.
    void SetTrigger(NameHash name);
    void ResetTrigger(NameHash name);
    void SetBool(NameHash name, bool value);
    void SetInt(NameHash name, int value);
    void SetFloat(NameHash name, float value);
    bool GetBool(NameHash name);
    int GetInt(NameHash name);
    float GetFloat(NameHash name);

    void SetLayerWeight(int layer, float weight);
    float LayerWeight(int layer);

    // Begins a state at a part of its length with the next step, without a transition.
    // Layer -1 is the first that knows the state.
    void Play(NameHash state, int layer = -1, float normalisedTime = 0);
    bool IsInState(NameHash state, int layer = 0) const;
    float StateTime(int layer = 0) const; // 1 is the end of the first pass

    const std::shared_ptr<AnimatorController>& Controller() const { return controller_; }
    // A controller with the same states (another override of the same base) goes on where the old
    // one was, with the same state behaviours; any other starts anew.
    void SetController(std::shared_ptr<AnimatorController> controller);

    // The state behaviours of a class, in the order of layers and states; they stand while the
    // controller's states do. Callbacks set on them survive deactivation.
    template <class T = StateBehaviour> std::vector<T*> Behaviours()
    {
        std::vector<T*> found;
        for (const auto& behaviour : AllBehaviours())
            if (T* match = dynamic_cast<T*>(behaviour.get()))
                found.push_back(match);
        return found;
    }

    // Back to the first state, parameters and pose.
    void Rebind();
    // One step by hand; 0 seconds only settle the pose. Frames do it by themselves.
    void Advance(float seconds);

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    struct LayerRun;
    struct Part;

    const std::vector<std::shared_ptr<StateBehaviour>>& AllBehaviours();
    void Prepare();
    void Forget();
    Routine Sleep();
    float* Parameter(NameHash name);
    void DropUsedTriggers();
    float ValueOf(int parameter, float otherwise) const;

    // These return false once a callback has changed the course of things: the step is then over.
    bool StepLayer(LayerRun& layer, float seconds);
    bool EnterPending(LayerRun& layer);
    bool Change(LayerRun& layer, int state, float blend);
    bool TakeTransition(LayerRun& layer);
    bool RunEvents(LayerRun& layer, double from, double to);
    template <class Call> bool CallBehaviours(const LayerRun& layer, int state, Call call);

    void Weigh(LayerRun& layer);
    void FindParts();
    void Pose(); // as it stands now, as soon as somebody looks
    void MoveNow() override;
    void Settle(); // before what the pose depends on changes
    void PoseLayer(LayerRun& layer);

    std::shared_ptr<AnimatorController> controller_;
    std::shared_ptr<const AnimatorPlan> plan_; // none until first needed
    std::vector<float> values_;                // of the parameters
    std::vector<LayerRun> layers_;
    std::vector<std::shared_ptr<StateBehaviour>> behaviours_;
    std::vector<Part> parts_;
    std::vector<Clip::Pose> pose_;
    size_t childCount_ = 0;
    uint64_t order_ = 0;
    uint32_t course_ = 0; // changes whenever a running step must not go on
    bool posed_ = false;
    bool isLate_ = false; // the parts still stand as before the last step
    RoutineHandle sleep_; // runs while only the component is off
    bool asleep_ = false;

    friend class AnimatorSystem;
};

} // namespace Engine
