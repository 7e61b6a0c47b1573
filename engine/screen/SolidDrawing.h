#pragma once

#include "engine/screen/SceneryDrawing.h"

#include <OgreMaterial.h>

#include <array>
#include <memory>
#include <vector>

namespace Engine {

// Draws all solids of the world: those that move from fresh lists in each frame.
class SolidDrawing
{
public:
    SolidDrawing(Ogre::SceneManager& scene, Shaders& shaders, const Ogre::TexturePtr& shadowMap);
    void SetShadowMap(const Ogre::TexturePtr& shadowMap);

    void Follow(Visuals& visuals, Vec3 eye, double time); // in game time

private:
    using Lists = std::array<std::vector<SolidInstance>, FormMeshes::Count>;

    const FormMeshes meshes_;
    Ogre::MaterialPtr material_, outline_, hidden_;
    std::array<std::unique_ptr<SolidBatch>, FormMeshes::Count> moving_, outlined_, behind_;
    Lists movingLists_, outlinedLists_, behindLists_;
    SceneryDrawing scenery_;
};

} // namespace Engine
