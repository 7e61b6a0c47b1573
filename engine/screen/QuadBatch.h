#pragma once

#include "engine/math/Math.h"

#include <OgreSimpleRenderable.h>

#include <array>
#include <memory>
#include <vector>

namespace Engine {

struct QuadVertex
{
    Vec3 position;
    Vec4 first, second; // what they mean is between the quad's maker and its shader
    uint32_t color, color2;
};

// Four-cornered pieces that are made anew in each frame and drawn at once, in their order.
class QuadBatch : public Ogre::SimpleRenderable
{
public:
    QuadBatch(Ogre::SceneManager& scene, const Ogre::MaterialPtr& material, uint32_t seenBy, uint8_t queue);
    ~QuadBatch() override;

    // Corners go around the quad.
    void Fill(const std::vector<std::array<QuadVertex, 4>>& quads);

    Ogre::Real getBoundingRadius() const override { return 1e4f; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera*) const override { return 0; }

private:
    std::unique_ptr<Ogre::VertexData> vertexData_;
    std::unique_ptr<Ogre::IndexData> indexData_;
    size_t room_ = 0; // quads
};

} // namespace Engine
