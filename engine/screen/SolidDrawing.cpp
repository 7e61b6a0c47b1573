#include "engine/screen/SolidDrawing.h"

#include "engine/screen/Graphics.h"
#include "engine/screen/Shaders.h"
#include "engine/screen/ShadowMap.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Solid.h"
#include "engine/visual/Visuals.h"

#include <OgrePass.h>
#include <OgreRenderQueue.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float SquareSize = 14; // metres
// Scenery comes first, then who is hidden behind it, then whatever moves: so nobody shows through
// himself.
constexpr int SceneryQueue = Ogre::RENDER_QUEUE_MAIN - 20, HiddenQueue = Ogre::RENDER_QUEUE_MAIN - 1;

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

} // namespace

SolidDrawing::SolidDrawing(Ogre::SceneManager& scene, Shaders& shaders, const Ogre::TexturePtr& shadowMap)
    : scene_(scene)
{
    material_ = Shaders::MakeMaterial("solid");
    shaders.AddPass(*material_, "", {"form.glsl", "solid.vert"}, {"light.glsl", "solid.frag"}, {"shadowMap"});
    shaders.AddPass(*material_, "shadows", {"form.glsl", "shadow.vert"}, {"shadow.frag"})
        .setCullingMode(Ogre::CULL_NONE);
    SetShadowMap(shadowMap);
    outline_ = Shaders::MakeMaterial("outline");
    shaders.AddPass(*outline_, "", {"form.glsl", "outline.vert"}, {"outline.frag"})
        .setCullingMode(Ogre::CULL_ANTICLOCKWISE);
    hidden_ = Shaders::MakeMaterial("hidden");
    Ogre::Pass& behind = shaders.AddPass(*hidden_, "", {"form.glsl", "hidden.vert"}, {"hidden.frag"});
    behind.setDepthFunction(Ogre::CMPF_GREATER);
    behind.setDepthWriteEnabled(false);
    for (size_t mesh = 0; mesh < FormMeshes::Count; ++mesh) {
        moving_[mesh] = MakeBatch(mesh, material_, SeenInWorld | SeenInShadows);
        outlined_[mesh] = MakeBatch(mesh, outline_, SeenAsOutline);
        behind_[mesh] = MakeBatch(mesh, hidden_, SeenAsOutline);
        behind_[mesh]->setRenderQueueGroup(HiddenQueue);
    }
}

void SolidDrawing::SetShadowMap(const Ogre::TexturePtr& shadowMap)
{
    ShadowMap::Bind(*material_, shadowMap);
}

std::unique_ptr<SolidBatch> SolidDrawing::MakeBatch(size_t mesh, const Ogre::MaterialPtr& material,
                                                    uint32_t seenBy)
{
    auto batch = std::make_unique<SolidBatch>(meshes_[static_cast<FormMeshes::Kind>(mesh)], material, seenBy);
    if (mesh == FormMeshes::WideRound || mesh == FormMeshes::Floor)
        batch->setRenderQueueGroup(static_cast<uint8_t>(Ogre::RENDER_QUEUE_MAIN + mesh));
    scene_.getRootSceneNode()->attachObject(batch.get());
    return batch;
}

void SolidDrawing::Follow(Visuals& visuals)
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
    if (sceneryChanges_ != visuals.scenery.Changes()) {
        sceneryChanges_ = visuals.scenery.Changes();
        GatherScenery(visuals);
    }
}

void SolidDrawing::GatherScenery(Visuals& visuals)
{
    std::map<std::pair<int, int>, Lists> squares;
    for (const Solid* solid : visuals.scenery) {
        if (!solid->GetLook().visible)
            continue;
        const FormMeshes::Kind mesh =
            FormMeshes::ForScenery(solid->GetForm(), solid->GetTransform().Scale().y);
        const SolidInstance instance = SolidInstance::From(*solid, mesh);
        const Vec3 middle = instance.Middle();
        const std::pair square(static_cast<int>(std::floor(middle.x / SquareSize)),
                               static_cast<int>(std::floor(middle.z / SquareSize)));
        squares[square][mesh].push_back(instance);
    }
    scenery_.clear();
    for (const auto& [square, lists] : squares)
        for (size_t mesh = 0; mesh < FormMeshes::Count; ++mesh)
            if (!lists[mesh].empty()) {
                scenery_.push_back(MakeBatch(mesh, material_, SeenInWorld | SeenInShadows));
                if (mesh != FormMeshes::Floor)
                    scenery_.back()->setRenderQueueGroup(static_cast<uint8_t>(SceneryQueue + mesh));
                scenery_.back()->Fill(lists[mesh], true);
            }
}

} // namespace Engine
