/*
 * Draws the standing scenery in batches and fades what hides certain figures from the eye. Gather
 * sorts the visible solids in two ways: into covers, which fade as a whole, and into squares of
 * ground, each with one batch for each mesh it needs. Follow gathers anew when the scenery has
 * changed and then fades. A part is drawn either by its square, when its cover isn't fading, or by
 * the common surface and glass batches, which are filled in each frame.
 */
#include "engine/screen/SceneryDrawing.h"

#include "engine/scene/SceneObject.h"
#include "engine/screen/Graphics.h"
#include "engine/screen/Shaders.h"
#include "engine/screen/ShadowMap.h"
#include "engine/visual/Model.h"
#include "engine/visual/Visuals.h"

#include <OgrePass.h>
#include <OgreRenderQueue.h>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float SquareSize = 14; // metres
// Before all that moves; but floors after all that stands on them.
constexpr size_t FloorQueue = Ogre::RENDER_QUEUE_MAIN, SceneryQueue = FloorQueue - 20;
// After everything else: signs on the ground show through what fades.
constexpr size_t FadingQueue = Ogre::RENDER_QUEUE_9 + 1;

} // namespace

SceneryDrawing::SceneryDrawing(Ogre::SceneManager& scene, Shaders& shaders, const FormMeshes& meshes,
                               Ogre::MaterialPtr solid)
    : scene_(scene), meshes_(meshes), solid_(std::move(solid))
{
    // First the depths alone: so only the surface nearest to the eye is mixed in, and a thing fades as one.
    surface_ = Shaders::MakeMaterial("surface");
    shaders.AddPass(*surface_, "", {"form.glsl", "solid.vert"}, {"shadow.frag"}).setColourWriteEnabled(false);
    // Fading things still cast shadows: the surface batches are seen in shadows too, while the
    // glass ones are not.
    ShadowMap::AddPass(*surface_, shaders);
    glass_ = Shaders::MakeMaterial("glass");
    Ogre::Pass& glass = shaders.AddPass(*glass_, "", {"form.glsl", "solid.vert"},
                                        {"light.glsl", "glass.glsl", "solid.frag"}, {"shadowMap"});
    glass.setSceneBlending(Ogre::SBT_TRANSPARENT_ALPHA);
    glass.setDepthWriteEnabled(false);
    for (size_t i = 0; i < FormMeshes::Count; ++i) {
        const FormMeshes::Mesh& mesh = meshes_[static_cast<FormMeshes::Kind>(i)];
        // The queues keep the order: all depths are laid down in FadingQueue before any glass is
        // mixed in one queue later.
        surfaces_[i] =
            std::make_unique<SolidBatch>(scene, mesh, surface_, SeenInWorld | SeenInShadows, FadingQueue);
        fading_[i] = std::make_unique<SolidBatch>(scene, mesh, glass_, SeenInWorld, FadingQueue + 1);
    }
}

void SceneryDrawing::SetShadowMap(const Ogre::TexturePtr& shadowMap)
{
    // Only the glass made here is bound; the solid material comes from the caller.
    ShadowMap::Bind(*glass_, shadowMap);
}

void SceneryDrawing::Follow(Visuals& visuals, Vec3 eye, double time)
{
    // Gathering comes first, as Fade walks the covers and squares it leaves behind.
    if (changes_ != visuals.scenery.Changes()) {
        changes_ = visuals.scenery.Changes();
        Gather(visuals);
    }
    Fade(visuals, eye, static_cast<float>(time - std::exchange(time_, time)));
}

void SceneryDrawing::Gather(Visuals& visuals)
{
    // Emptied but not erased, so that covers and batches that are still needed live on. The
    // squares point into the covers and are cleared along with them.
    for (auto& [scenery, cover] : covers_)
        cover.Clear();
    for (auto& [place, square] : squares_)
        square.parts.clear();
    for (const Solid* solid : visuals.scenery) {
        if (!solid->GetLook().visible)
            continue;
        const FormMeshes::Kind mesh =
            FormMeshes::ForScenery(solid->GetForm(), solid->GetTransform().Scale().y);
        const SolidInstance instance = SolidInstance::From(*solid, mesh);
        Cover& cover = covers_[solid->GetScenery()];
        // The middle decides, so each part lies in one square even if it reaches over the edge.
        // Rounding goes down: x = 30 falls in square 2 and x = -3 in square -1, not in 0.
        const Vec3 middle = instance.Middle();
        const std::pair square(static_cast<int>(std::floor(middle.x / SquareSize)),
                               static_cast<int>(std::floor(middle.z / SquareSize)));
        // The count before the part is added is the number it will have, so this must stay ahead
        // of Add.
        squares_[square].parts.emplace_back(&cover, cover.Parts().size());
        cover.Add({mesh, instance});
    }
    // What got no parts this time goes now, and a square takes its batches with it.
    std::erase_if(covers_, [](const auto& entry) { return entry.second.Parts().empty(); });
    std::erase_if(squares_, [](const auto& entry) { return entry.second.parts.empty(); });
    for (auto& [place, square] : squares_)
        Fill(square);
}

// With all parts that aren't fading.
void SceneryDrawing::Fill(Square& square)
{
    Lists lists;
    for (const auto& [cover, number] : square.parts)
        if (!cover->IsFading())
            lists[cover->Parts()[number].mesh].push_back(cover->Parts()[number].solid);
    for (size_t i = 0; i < FormMeshes::Count; ++i) {
        std::unique_ptr<SolidBatch>& batch = square.batches[i];
        // A batch is made when its mesh first occurs in the square. One that exists is filled even
        // with an empty list, or it would go on showing its old parts.
        if (!batch && !lists[i].empty())
            batch = std::make_unique<SolidBatch>(scene_, meshes_[static_cast<FormMeshes::Kind>(i)], solid_,
                                                 SeenInWorld | SeenInShadows,
                                                 (i == FormMeshes::Floor ? FloorQueue : SceneryQueue) + i);
        if (batch)
            batch->Fill(lists[i], true);
    }
}

void SceneryDrawing::Fade(Visuals& visuals, Vec3 eye, float seconds)
{
    // The positions of those models that ask to be seen through scenery.
    std::vector<Vec3> figures;
    for (const Model* model : visuals.All<Model>())
        if (model->ShowsThrough())
            figures.push_back(model->GetTransform().Position());
    std::vector<const Cover*> changed;
    Lists lists;
    for (auto& [scenery, cover] : covers_) {
        const bool wasFading = cover.IsFading();
        // Each cover is told in each frame whether it hides any of the figures, so that it can
        // also come back when it no longer does.
        cover.Fade(std::any_of(figures.begin(), figures.end(),
                               [&cover = cover, eye](Vec3 feet) { return cover.Hides(feet, eye); }),
                   seconds);
        if (cover.IsFading() != wasFading)
            changed.push_back(&cover);
        if (cover.IsFading())
            for (Cover::Part part : cover.Parts()) {
                // `part` is a copy, so the opacity doesn't get into the part the cover keeps and
                // its square draws later.
                part.solid.Fade(cover.Opacity());
                lists[part.mesh].push_back(part.solid);
            }
    }
    // Filled even when empty, so that a cover which has stopped fading disappears from here.
    for (size_t i = 0; i < FormMeshes::Count; ++i) {
        surfaces_[i]->Fill(lists[i], false);
        fading_[i]->Fill(lists[i], false);
    }
    // Squares are filled again only when a cover begins or stops fading, not while its opacity
    // changes. This happens in the same call as the lists above, so a part is neither missing nor
    // drawn twice.
    if (changed.empty())
        return;
    // A cover can reach over several squares, so each one that holds a part of it is filled again.
    for (auto& [place, square] : squares_)
        if (std::any_of(square.parts.begin(), square.parts.end(), [&changed](const auto& part) {
                return std::find(changed.begin(), changed.end(), part.first) != changed.end();
            }))
            Fill(square);
}

} // namespace Engine
