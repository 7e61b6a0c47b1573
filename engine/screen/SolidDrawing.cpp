#include "engine/screen/SolidDrawing.h"

#include "engine/screen/Graphics.h"
#include "engine/screen/Shaders.h"
#include "engine/screen/ShadowMap.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Solid.h"
#include "engine/visual/Visuals.h"

#include <OgrePass.h>
#include <OgreRenderQueue.h>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

// Scenery comes first, then who is hidden behind it, then whatever moves: so nobody shows through
// himself.
constexpr size_t HiddenQueue = Ogre::RENDER_QUEUE_MAIN - 1;

// How large the cameras see things.
class Nearness
{
public:
    explicit Nearness(Visuals& visuals)
    {
        for (const Camera* camera : visuals.All<Camera>())
            eyes_.push_back({camera->GetTransform().Position(), camera->PixelsOfMetre(1)});
    }

    // Of the object's own metres, in the picture that shows it largest.
    float PixelsOfMetre(const Transform& object) const
    {
        const Vec3 place = object.Position();
        float most = 1;
        for (const Eye& eye : eyes_)
            most = std::max(most, eye.pixels / std::max(Distance(eye.place, place), 0.5f));
        return most * object.Scale().y;
    }

private:
    struct Eye
    {
        Vec3 place;
        float pixels; // of a metre, a metre away
    };
    std::vector<Eye> eyes_;
};

Ogre::MaterialPtr SolidMaterial(Shaders& shaders)
{
    const Ogre::MaterialPtr material = Shaders::MakeMaterial("solid");
    shaders.AddPass(*material, "", {"form.glsl", "solid.vert"}, {"light.glsl", "weave.glsl", "solid.frag"},
                    {"shadowMap"});
    ShadowMap::AddPass(*material, shaders);
    return material;
}

} // namespace

SolidDrawing::SolidDrawing(Ogre::SceneManager& scene, Shaders& shaders, const Ogre::TexturePtr& shadowMap)
    : material_(SolidMaterial(shaders)), scenery_(scene, shaders, meshes_, material_)
{
    SetShadowMap(shadowMap);
    outline_ = Shaders::MakeMaterial("outline");
    shaders.AddPass(*outline_, "", {"form.glsl", "outline.vert"}, {"outline.frag"})
        .setCullingMode(Ogre::CULL_ANTICLOCKWISE);
    hidden_ = Shaders::MakeMaterial("hidden");
    Ogre::Pass& behind = shaders.AddPass(*hidden_, "", {"form.glsl", "hidden.vert"}, {"hidden.frag"});
    behind.setDepthFunction(Ogre::CMPF_GREATER);
    behind.setDepthWriteEnabled(false);
    for (size_t i = 0; i < FormMeshes::Count; ++i) {
        const FormMeshes::Mesh& mesh = meshes_[static_cast<FormMeshes::Kind>(i)];
        const bool isWide = i == FormMeshes::WideRound || i == FormMeshes::Floor;
        const size_t queue = Ogre::RENDER_QUEUE_MAIN + (isWide ? i : 0);
        moving_[i] = std::make_unique<SolidBatch>(scene, mesh, material_, SeenInWorld | SeenInShadows, queue);
        outlined_[i] = std::make_unique<SolidBatch>(scene, mesh, outline_, SeenAsOutline, queue);
        behind_[i] = std::make_unique<SolidBatch>(scene, mesh, hidden_, SeenAsOutline, HiddenQueue);
    }
}

void SolidDrawing::SetShadowMap(const Ogre::TexturePtr& shadowMap)
{
    ShadowMap::Bind(*material_, shadowMap);
    scenery_.SetShadowMap(shadowMap);
}

void SolidDrawing::Follow(Visuals& visuals, Vec3 eye, double time)
{
    const Nearness nearness(visuals);
    for (const Solid* solid : visuals.All<Solid>()) {
        const Solid::Look& look = solid->GetLook();
        if (!look.visible || look.opacity <= 0)
            continue;
        const FormMeshes::Kind mesh =
            FormMeshes::For(solid->GetForm(), nearness.PixelsOfMetre(solid->GetTransform()));
        movingLists_[mesh].push_back(SolidInstance::From(*solid, mesh));
        if (look.outline.a > 0 && look.opacity > 0.99f) { // it would show through
            SolidInstance outlined = movingLists_[mesh].back();
            outlined.flash = Packed(look.outline);
            outlinedLists_[mesh].push_back(outlined);
        }
        if (look.hidden.a > 0 && look.opacity > 0.99f) {
            SolidInstance behind = movingLists_[mesh].back();
            behind.flash = Packed(look.hidden);
            behindLists_[mesh].push_back(behind);
        }
    }
    for (size_t mesh = 0; mesh < FormMeshes::Count; ++mesh) {
        moving_[mesh]->Fill(movingLists_[mesh], false);
        outlined_[mesh]->Fill(outlinedLists_[mesh], false);
        behind_[mesh]->Fill(behindLists_[mesh], false);
        behindLists_[mesh].clear();
        movingLists_[mesh].clear();
        outlinedLists_[mesh].clear();
    }
    scenery_.Follow(visuals, eye, time);
}

} // namespace Engine
