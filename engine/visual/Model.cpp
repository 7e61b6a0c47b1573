/*
 * Dresses a tree of scene objects in a mesh's solids, paints them and gives them one common look.
 * Dress swaps the solids and ends in Refresh, which works out the colours and fills painted_;
 * Refresh ends in ApplyLook, which hands look_ to the solids listed there. Solids under a deeper
 * model are left to that model, though HoldStill and Size take them in.
 */
#include "engine/visual/Model.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/visual/Material.h"
#include "engine/visual/Mesh.h"

#include <limits>

namespace Engine {

const RegisterComponent<Model> registration("Model");

void Model::OnCreated()
{
    Dress();
}

void Model::OnEnabled()
{
    Seen::OnEnabled();
    look_.visible = true;
    ApplyLook();
}

void Model::OnDisabled()
{
    Seen::OnDisabled();
    look_.visible = false;
    ApplyLook();
}

void Model::SetMesh(std::shared_ptr<Mesh> mesh)
{
    mesh_ = std::move(mesh);
    Dress();
}

void Model::SetMaterial(std::shared_ptr<Material> material)
{
    material_ = std::move(material);
    Refresh();
}

void Model::SetFlash(Color color)
{
    look_.flash = color;
    ApplyLook();
}

void Model::SetOutline(Color color)
{
    look_.outline = color;
    ApplyLook();
}

void Model::HoldStill(float seconds)
{
    for (Solid* solid : Object().FindAllInChildren<Solid>())
        solid->HoldStill(seconds);
}

void Model::Dress()
{
    for (const Ref<Solid>& solid : dressed_)
        if (solid)
            solid->Remove();
    dressed_.clear();
    // Without a mesh the old solids are still taken off and nothing replaces them.
    if (mesh_)
        for (const auto& [path, forms] : mesh_->parts) {
            // An empty path means the model's own object. A path that is not found loses only its
            // own forms; the other parts are still dressed.
            SceneObject* part = path.empty() ? &Object() : Object().FindChild(path);
            if (!part) {
                Log::Warning(Object().Path() + " has no part " + path + " for the mesh " + mesh_->Name());
                continue;
            }
            for (const Form& form : forms)
                dressed_.push_back(part->AddComponent<Solid>(form));
        }
    Refresh();
}

void Model::Refresh()
{
    std::vector<std::pair<Ref<Solid>, Color>> painted;
    for (Solid* solid : Object().FindAllInChildren<Solid>()) {
        if (solid->FindInParents<Model>() != this)
            continue;
        const auto known = std::find_if(painted_.begin(), painted_.end(),
                                        [solid](const auto& entry) { return entry.first == solid; });
        // A solid known from the last round keeps the colour recorded then, so repeated calls do
        // not tint a tinted colour: with tint 0.5, a 1 stays at 0.5 and does not sink to 0.25.
        const Color own = known == painted_.end() ? solid->GetForm().color : known->second;
        const Color* paint = material_ ? material_->Find(solid->GetForm().paint) : nullptr;
        const Color color = paint ? *paint : own;
        solid->SetColor(material_ ? material_->Apply(color) : color);
        painted.emplace_back(solid, own);
    }
    // The new list also forgets solids that are gone or now belong to another model.
    painted_ = std::move(painted);
    ApplyLook();
}

void Model::ApplyLook()
{
    for (const auto& [solid, color] : painted_)
        if (solid)
            solid->SetLook(look_);
}

Vec3 Model::Size() const
{
    // Starts inside out, so the first corner sets both bounds. With no solids low stays above
    // high, and the size is 0.
    Vec3 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
    for (const Solid* solid : Object().FindAllInChildren<Solid>()) {
        const Form& form = solid->GetForm();
        for (int corner = 0; corner < 8; ++corner) {
            // The three bits of the number pick the side on x, y and z: corner 5 is 0.5, -0.5,
            // 0.5.
            const Vec3 side((corner & 1) - 0.5f, (corner >> 1 & 1) - 0.5f, (corner >> 2 & 1) - 0.5f);
            const Vec3 point = solid->GetTransform().ToWorld(form.at + form.turn * (side * form.size));
            const Vec3 own = GetTransform().ToLocal(point);
            low = glm::min(low, own);
            high = glm::max(high, own);
        }
    }
    return low.x > high.x ? Vec3(0) : (high - low) * GetTransform().Scale();
}

void Model::Describe(Fields& f)
{
    f("mesh", mesh_)("material", material_)("outline", look_.outline)("hidden", look_.hidden)("opacity",
                                                                                              look_.opacity);
}

} // namespace Engine
