#pragma once

#include "engine/screen/Cover.h"

#include <OgreMaterial.h>

#include <array>
#include <map>
#include <memory>
#include <utility>
#include <vector>

namespace Engine {

class Scenery;
class Shaders;
class Visuals;

// Draws what never moves from lists that are kept, by squares of the map. What hides a figure that shows
// through things fades, and leaves its square meanwhile.
class SceneryDrawing
{
public:
    SceneryDrawing(Ogre::SceneManager& scene, Shaders& shaders, const FormMeshes& meshes,
                   Ogre::MaterialPtr solid);
    void SetShadowMap(const Ogre::TexturePtr& shadowMap);

    void Follow(Visuals& visuals, Vec3 eye, double time);

private:
    using Batches = std::array<std::unique_ptr<SolidBatch>, FormMeshes::Count>;
    using Lists = std::array<std::vector<SolidInstance>, FormMeshes::Count>;
    struct Square
    {
        std::vector<std::pair<const Cover*, size_t>> parts; // each cover's, by their numbers
        Batches batches;
    };

    void Gather(Visuals& visuals);
    void Fill(Square& square);
    void Fade(Visuals& visuals, Vec3 eye, float seconds);

    Ogre::SceneManager& scene_;
    const FormMeshes& meshes_;
    Ogre::MaterialPtr solid_, surface_, glass_;
    std::map<const Scenery*, Cover> covers_;
    std::map<std::pair<int, int>, Square> squares_;
    Batches surfaces_, fading_;
    uint32_t changes_ = 0;
    double time_ = 0;
};

} // namespace Engine
