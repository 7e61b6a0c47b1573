#pragma once

#include "engine/screen/FormMeshes.h"
#include "engine/screen/SolidBatch.h"

#include <OgreMaterial.h>

#include <array>
#include <map>
#include <memory>
#include <utility>
#include <vector>

namespace Engine {

class Shaders;
class Visuals;

// Draws all solids of the world: those that move from fresh lists in each frame, scenery from
// lists that are kept, by squares of the map.
class SolidDrawing
{
public:
    SolidDrawing(Ogre::SceneManager& scene, Shaders& shaders, const Ogre::TexturePtr& shadowMap);
    void SetShadowMap(const Ogre::TexturePtr& shadowMap);

    void Follow(Visuals& visuals);

private:
    using Lists = std::array<std::vector<SolidInstance>, FormMeshes::Count>;
    std::unique_ptr<SolidBatch> MakeBatch(size_t mesh, const Ogre::MaterialPtr& material, uint32_t seenBy);
    void GatherScenery(Visuals& visuals);

    Ogre::SceneManager& scene_;
    FormMeshes meshes_;
    Ogre::MaterialPtr material_, outline_, hidden_;
    std::array<std::unique_ptr<SolidBatch>, FormMeshes::Count> moving_, outlined_, behind_;
    Lists movingLists_, outlinedLists_, behindLists_;
    std::vector<std::unique_ptr<SolidBatch>> scenery_;
    uint32_t sceneryChanges_ = 0;
};

} // namespace Engine
