#pragma once

#include "engine/math/Math.h"
#include "engine/screen/FormMeshes.h"

#include <OgreSimpleRenderable.h>

#include <vector>

namespace Engine {

class Solid;

// What the shaders need of one solid.
struct SolidInstance
{
    Vec4 rows[3]; // its matrix in the world
    Vec4 half;    // half its size; the pattern, plus 0.5 when it casts no shadow, plus 16 times its beat
    Vec4 rounding;
    Vec4 taper; // width and depth at the top, lean, glow
    uint32_t color, rim, flash;

    static SolidInstance From(const Solid& solid, FormMeshes::Kind mesh);
    void Fade(float opacity) { color = (color & 0xffffff) | static_cast<uint32_t>(opacity * 255) << 24; }
    Vec3 Middle() const { return {rows[0].w, rows[1].w, rows[2].w}; }
    float Radius() const;
};

// Many solids from one base mesh, drawn at once.
class SolidBatch : public Ogre::SimpleRenderable
{
public:
    SolidBatch(Ogre::SceneManager& scene, const FormMeshes::Mesh& mesh, const Ogre::MaterialPtr& material,
               uint32_t seenBy, size_t queue);
    ~SolidBatch() override;

    // Takes the solids over to the graphics chip. Those that never move give their bounds, so that
    // a view can pass them over.
    void Fill(const std::vector<SolidInstance>& solids, bool bounded);

    Ogre::Real getBoundingRadius() const override { return 1e4f; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera*) const override { return 0; }

private:
    std::unique_ptr<Ogre::VertexData> vertexData_;
    std::unique_ptr<Ogre::IndexData> indexData_;
    Ogre::HardwareVertexBufferSharedPtr instances_;
};

} // namespace Engine
