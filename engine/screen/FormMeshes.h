#pragma once

#include <OgreHardwareIndexBuffer.h>
#include <OgreHardwareVertexBuffer.h>

#include <array>

namespace Engine {

struct Form;

// The few base meshes from which the shaders build every form. A vertex is a corner (-1, 0 or 1
// along each axis) and the direction in which the surface bulges there.
class FormMeshes
{
public:
    enum Kind
    {
        SharpBox,
        Box,
        FineBox,
        SmallRound, // cylinders, cones, capsules and balls
        Round,
        FineRound,
        WideRound, // for what is metres wide
        Ring,
        Floor, // drawn after all that stands on it, so that it is not painted in vain
        Count
    };
    struct Mesh
    {
        Ogre::HardwareVertexBufferSharedPtr vertices;
        Ogre::HardwareIndexBufferSharedPtr indices;
    };

    FormMeshes();
    const Mesh& operator[](Kind kind) const { return meshes_[kind]; }

    // The coarsest mesh that looks right for a form of which a metre takes so many pixels.
    static Kind For(const Form& form, float metre);
    // Nobody looks at scenery as closely as at figures, and its distance changes.
    static Kind ForScenery(const Form& form, float scale);

private:
    struct Limits // sizes from which on finer meshes are needed
    {
        float boxRounding, fineRounding, round, fineRound, wide;
    };
    static Kind For(const Form& form, const Limits& limits);

    std::array<Mesh, Count> meshes_;
};

} // namespace Engine
