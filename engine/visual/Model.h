#pragma once

#include "engine/feedback/FeedbackTargets.h"
#include "engine/visual/Seen.h"
#include "engine/visual/Solid.h"

#include <memory>
#include <vector>

namespace Engine {

class Material;
class Mesh;

// Rules over all solids on and below its object, down to the next model, as one thing to see:
// dresses them, hides them, lets them flash. Switching the component off hides them.
class Model : public Seen<Model>, public Tintable
{
public:
    // Replaces the forms that an earlier mesh brought; solids of the object's own stay.
    void SetMesh(std::shared_ptr<Mesh> mesh);
    const std::shared_ptr<Mesh>& GetMesh() const { return mesh_; }
    void SetMaterial(std::shared_ptr<Material> material); // none: the solids' own colours
    const std::shared_ptr<Material>& GetMaterial() const { return material_; }

    void SetFlash(Color color);                         // alpha is the share
    Color Tint() const override { return look_.flash; } // what feedbacks colour is its flash
    void SetTint(Color color) override { SetFlash(color); }
    void SetOutline(Color color); // alpha 0 draws none
    // All that is seen on and below its object, other models too, stands as it is for so long in game
    // time. Nothing but the picture does.
    void HoldStill(float seconds);
    float Opacity() const { return look_.visible ? look_.opacity : 0; }
    // What stands before it; who is half-seen himself does not betray where he is.
    bool ShowsThrough() const { return look_.hidden.a > 0 && Opacity() > 0.99f; }

    // Width, height and depth around all solids along the object's own axes, its scale included.
    Vec3 Size() const;
    // Gives solids that were added below since the model's look.
    void Refresh();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    void Dress();
    void ApplyLook();

    std::shared_ptr<Mesh> mesh_;
    std::shared_ptr<Material> material_;
    std::vector<Ref<Solid>> dressed_;
    std::vector<std::pair<Ref<Solid>, Color>> painted_; // with their own colour
    Solid::Look look_;
};

} // namespace Engine
