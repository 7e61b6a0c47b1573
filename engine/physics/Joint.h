#pragma once

#include "engine/physics/Body.h"
#include "engine/scene/Ref.h"

namespace Engine {

// Ties the body on its object to another one, like a limb: it turns about its object's own place,
// within the given angles from how it hung when it was tied. Connected to none, it hangs free.
class Joint : public Component
{
public:
    Body* Connected() const { return connected_.Get(); }
    void Connect(Body* body) { connected_ = body; }
    float Swing() const { return swing_; }
    float Twist() const { return twist_; }

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    Ref<Body> connected_;
    float swing_ = 45, twist_ = 20; // degrees to either side
};

} // namespace Engine
